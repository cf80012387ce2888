/*
 * Drives the loading of country skins against a fake catalogue and checks what is reported and
 * which skin remains. The catalogue can be told that a bundle is unknown, mislabelled or stalled,
 * and the tests then run frames to let a load get on. The number of children under the manager
 * shows whether a skin was left behind by a failed or outdated load.
 */
#include "game/Skins/CountrySkinManager.h"
#include "tests/support/FakeCatalogue.h"
#include "tests/support/SmallWorldTest.h"

namespace Tovra {
namespace {

using testing::ElementsAre;
using Report = AddressableLoadProgressReport;

struct CountrySkinManagerTest : SmallWorldTest {
  void Load(std::string_view countryId) {
    // Reports are cleared first, so that they belong to the latest request alone.
    reports.clear();
    skins.LoadForNextCountry(countryId, [this](const Report& report) { reports.push_back(report); });
    RunFrames(4);
  }

  FakeCatalogue catalogue;
  CountrySkinManager& skins = *CountrySkinManager::Instance();
  std::vector<Report> reports;
};

TEST_F(CountrySkinManagerTest, ANewSkinIsReportedBeforeTheOldOneGoes) {
  catalogue.Size = 99;
  Load("1");
  EXPECT_EQ(reports.front(), (Report{false, false, 0.5f, 99}));
  EXPECT_EQ(reports.back(), (Report{true, false, 1, 99}));
  const auto first = skins.CurrentCountrySkin();
  Load("1");
  // Asking for the skin already shown gives a single completed report with size 0, as nothing has
  // to be fetched.
  EXPECT_THAT(reports, ElementsAre(Report{true, false, 1, 0}));

  std::string atReport;
  skins.LoadForNextCountry("2", [&](const Report& report) {
    // Both skins must be alive while completion is reported, which yields "1" + "2". The old one
    // is gone a few frames later, and the reference to it has become empty.
    if (report.Completed) atReport += first->CountryId + skins.CurrentCountrySkin()->CountryId;
  });
  RunFrames(4);
  EXPECT_EQ(atReport, "12");
  EXPECT_FALSE(first);
}

TEST_F(CountrySkinManagerTest, AFailedLoadIsReportedOnceAndLeavesOnlyTheOldSkin) {
  Load("1");
  catalogue.Unknown = {"country_2"};
  catalogue.Mislabelled = {"country_3"};
  for (const char* id : {"2", "3"}) {
    Load(id);
    // Callers wait for one completed report, so a failure must give exactly one, marked as an
    // error, whether the bundle is unknown or mislabelled.
    EXPECT_EQ(std::ranges::count_if(reports, &Report::Completed), 1) << id;
    EXPECT_TRUE(reports.back().HasError) << id;
    EXPECT_EQ(skins.CurrentCountrySkin()->CountryId, "1");
    EXPECT_EQ(skins.Object().ChildCount(), 1);
  }
}

TEST_F(CountrySkinManagerTest, ALateLoadDoesNotReplaceTheSkinThatWasAskedForSince) {
  // In the first round "1" has to be loaded after the request for "2"; in the second it is still
  // the current skin. Either way the late arrival of "2" must be dropped and leave no second
  // child.
  for (const char* situation : {"which had to be loaded", "which was there"}) {
    catalogue.Stalled = {"country_2"};
    Load("2");
    Load("1");
    catalogue.Stalled.clear();
    RunFrames(4);
    EXPECT_EQ(skins.CurrentCountrySkin()->CountryId, "1") << situation;
    EXPECT_EQ(skins.Object().ChildCount(), 1) << situation;
  }
}

TEST_F(CountrySkinManagerTest, TheHandOverAlwaysAnswers) {
  std::vector<std::string> answers;
  const auto ask = [&] {
    skins.GetCurrentCountrySkinAsync([&](auto skin) { answers.push_back(skin ? skin->CountryId : "none"); });
  };
  catalogue.Unknown = {"country_1"};
  ask();
  RunFrames(4);
  catalogue.Unknown.clear();
  ask();
  // Two requests during one load are both answered, yet only one skin is created.
  ask();
  RunFrames(4);
  // No frames run after this request, so a skin that is present has to be handed over within the
  // call.
  ask();
  EXPECT_THAT(answers, ElementsAre("none", "1", "1", "1"));
  EXPECT_EQ(skins.Object().ChildCount(), 1);
}

TEST_F(CountrySkinManagerTest, ADownloadInAdvanceTellsWhetherItWorked) {
  std::vector<bool> answers;
  skins.PreloadLocationBundle([&](bool worked) { answers.push_back(worked); });
  catalogue.Unknown = {"country_skin"};
  skins.PreloadLocationBundle([&](bool worked) { answers.push_back(worked); });
  // Both answers arrive without a frame being run, and only the failed download is logged.
  EXPECT_THAT(answers, ElementsAre(true, false));
  EXPECT_THAT(TakeLog(), ElementsAre(testing::HasSubstr("pre-downloading Country bundles")));
}

}  // namespace
}  // namespace Tovra
