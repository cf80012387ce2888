/*
 * Feeds small label documents to the three label checks and compares the complete, ordered list of
 * findings, so entries that should pass without remark are tested along with those that should
 * not.
 */
#include <gmock/gmock.h>

#include "game/Setting/Check/LabelCheck.h"

namespace Tovra::Check {
namespace {

TEST(LabelCheck, NamesWhatALanguageLacksAndTheFiguresThatItLost) {
  // "max" reads the same in six languages and passes. In "left", French may swap the placeholders,
  // but German has lost {1}.
  const LabelIndex labels(R"({"labels": [
      {"k": "max", "en": "Max", "fr": "Max", "it": "Max", "de": "Max", "es": "Max", "pt": "Max"},
      {"k": "left", "en": "{0} of {1}", "fr": "{1} - {0}", "it": "{0} {1}", "de": "noch {0}", "es": "{0} {1}"}]})");
  EXPECT_THAT(CheckLabels(labels),
              testing::ElementsAre(Finding{"left", "the German text has the placeholders {0} for {0}{1}"},
                                   Finding{"left", "there is no Portuguese text"}));
}

TEST(LabelCheck, NamesWhatHasChangedSinceItWasTranslated) {
  const char* in = R"("fr": "a", "it": "a", "de": "a", "es": "a", "pt": "a")";
  const LabelIndex labels(std::string(R"({"labels": [{"k": "go", "en": "Go", )") + in + R"(},
                                                     {"k": "buy", "en": "Buy now", )" +
                          in + R"(},
                                                     {"k": "new", "en": "New"}]})");
  // "buy" was translated from Buy and now reads Buy now. "new" has changed too, but it has no
  // translation that could be out of date.
  EXPECT_THAT(CheckTranslations(labels, {{"go", "Go"}, {"buy", "Buy"}, {"new", "Old"}}),
              testing::ElementsAre(Finding{"buy", "is still translated from \"Buy\""}));
}

TEST(LabelCheck, NamesWhatTheConfigurationSaysInEnglishAlone) {
  const LabelIndex labels(R"({"labels": [{"k": "Porch Light", "en": "Porch Light"},
                                         {"k": "SkillTap-name", "en": "Green Thumb"}]})");
  // "porch light" finds its label in spite of the capitals, and Green Thumb passes as the English
  // text of a label with another key. Of the manager's two equal fields just "t" is reported.
  EXPECT_THAT(CheckNames(R"({"strains": [{"na": "Porch Light"}, {"na": "Lawn Chair", "bi": "Bud-Green"}],
                             "skills": [{"Name": "Green Thumb", "ForSale": "Y"}],
                             "goals2": [{"tk": "porch light"}, {"tk": "goal-gitf"}],
                             "managers": [{"n": "Airlock Al", "t": "Airlock Al"}]})",
                         labels),
              testing::ElementsAre(Finding{"strains[1].na", "no label translates \"Lawn Chair\""},
                                   Finding{"goals2[1].tk", "there is no label \"goal-gitf\""},
                                   Finding{"managers[0].t", "no label translates \"Airlock Al\""}));
}

}  // namespace
}  // namespace Tovra::Check
