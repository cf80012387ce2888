#include <gmock/gmock.h>

#include "game/Setting/Check/LabelCheck.h"

namespace Tovra::Check {
namespace {

TEST(LabelCheck, NamesWhatALanguageLacksAndTheFiguresThatItLost) {
  const LabelIndex labels(R"({"labels": [
      {"k": "max", "en": "Max", "fr": "Max", "it": "Max", "de": "Max", "es": "Max", "pt": "Max"},
      {"k": "left", "en": "{0} of {1}", "fr": "{1} - {0}", "it": "{0} {1}", "de": "noch {0}", "es": "{0} {1}"}]})");
  EXPECT_THAT(CheckLabels(labels),
              testing::ElementsAre(Finding{"left", "the German text has the placeholders {0} for {0}{1}"},
                                   Finding{"left", "there is no Portuguese text"}));
}

TEST(LabelCheck, NamesWhatTheConfigurationSaysInEnglishAlone) {
  const LabelIndex labels(R"({"labels": [{"k": "Porch Light", "en": "Porch Light"},
                                         {"k": "SkillTap-name", "en": "Green Thumb"}]})");
  EXPECT_THAT(CheckNames(R"({"strains": [{"na": "Porch Light"}, {"na": "Lawn Chair", "bi": "Bud-Green"}],
                             "skills": [{"Name": "Green Thumb", "ForSale": "Y"}],
                             "managers": [{"n": "Airlock Al", "t": "Airlock Al"}]})",
                         labels),
              testing::ElementsAre(Finding{"strains[1].na", "no label translates \"Lawn Chair\""},
                                   Finding{"managers[0].t", "no label translates \"Airlock Al\""}));
}

}  // namespace
}  // namespace Tovra::Check
