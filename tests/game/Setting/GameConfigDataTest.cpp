/*
 * Covers the life of a settings document: the built-in one is current first, a new text is parsed
 * and checked, and a good one then replaces it and raises an event. Bad input is refused with an
 * error that gives the path and the reason, while null list entries are dropped. Balance files
 * share the null handling and the reload event.
 */
#include <future>

#include "engine/Records/Json.h"
#include "game/Core/Events/AppEvents.h"
#include "game/Setting/Event/EventBalanceSetting.h"
#include "game/Setting/EventBalanceStore.h"
#include "game/Setting/StrainSetting.h"
#include "tests/support/SettingsTest.h"

namespace Tovra {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

using GameConfigDataTest = SettingsTest;

TEST_F(GameConfigDataTest, TheBuiltInDocumentIsCurrentAtFirstAndCanBeReadOnAWorker) {
  EXPECT_TRUE(Lookups::FindLocation("Tutorial"));
  const auto fromWorker = std::async(std::launch::async, GameConfigData::ConfigDataFromBuild).get();
  // The two documents are separate objects, so their written text is compared.
  EXPECT_EQ(Engine::Json::Write(fromWorker), Engine::Json::Write(GameConfigData::CurrentData()));
}

TEST_F(GameConfigDataTest, WhatIsNoCompleteDocumentIsRefusedWithPathAndReason) {
  std::string withoutStrains = DocumentWith("");
  // Renaming the key, 9 characters with its quotes, keeps the JSON well formed, so the missing key
  // is the reason for the refusal.
  withoutStrains.replace(withoutStrains.find(R"("strains")"), 9, R"("unknown")");
  // Paths count entries as they stand in the text: the location after a null is still [1]. Nulls
  // are dropped before the check for an empty list, so [null] counts as empty for "timeSkipCosts".
  const std::pair<std::string, std::string> cases[] = {
      {"[]", "the document (line 1): expected"},
      {"null", "found null"},
      {R"({"error": "not found"})", "Settings (line 1): the key is missing"},
      {R"({"Settings": null})", "found null"},
      {withoutStrains, "Settings.strains (line 1): the key is missing"},
      {DocumentWith(R"("defaults": null)"), "Settings.defaults (line 1): expected"},
      {DocumentWith(R"("locationSettings": [null, {"pgs": []}])"),
       "Settings.locationSettings[1].ps (line 1): the key is missing"},
      {DocumentWith(R"("timeSkipCosts": [null])"), "Settings.timeSkipCosts: the list is empty"},
      {DocumentWith(R"("strains": [{"sl": "x"}])"), "Settings.strains[0].sl"},
      {DocumentWith("").substr(0, 50), "Settings"},
  };
  for (const auto& [text, message] : cases) {
    const std::string& json = text;
    EXPECT_THAT([&] { GameConfigData::Parse(json); },
                testing::ThrowsMessage<Engine::Json::Error>(HasSubstr(message)));
  }
}

TEST_F(GameConfigDataTest, NullEntriesAreDropped) {
  Configure(R"("strains": [null, {"key": "Hay"}], "prestige": {"1": [null]}, "events": [null],
               "locationSettings": [null, {"id": "1", "pgs": [null], "ps": [null]}])");
  EXPECT_THAT(Lookups::Settings().Strains, ElementsAre(Lookups::FindStrain("Hay")));
  EXPECT_FALSE(Lookups::FindStrain("Straw"));
  EXPECT_THAT(EventBalanceStore::Parse(R"({"plots": [null]})")->AllPlots, IsEmpty());
}

TEST_F(GameConfigDataTest, ANewDocumentAnswersBeforeTheEventIsRaisedAndTheOldOneStaysAlive) {
  Configure(R"("strains": [{"key": "Hay", "na": "Old"}])");
  // This strain belongs to the first document and is read again after the reload, when its name
  // must still be "Old".
  const Engine::Ptr<StrainSetting>& old = Lookups::FindStrain("Hay");
  const int oldNumber = GameConfigData::CurrentData()->Number();
  std::vector<std::string> heard;
  Engine::Lifetime listener;
  GameEvents::OnGameConfigReloaded.Subscribe(listener,
                                             [&] { heard.push_back(Lookups::FindStrain("Hay")->Name); });

  // With two strains under one key the first wins, so the listener hears "New" and not "Second".
  Configure(R"("strains": [{"key": "Hay", "na": "New"}, {"key": "Hay", "na": "Second"}])");
  // A balance file raises the same event without changing the strains, hence the second "New".
  PutBalance("any", "{}");
  EXPECT_THAT(heard, ElementsAre("New", "New"));
  EXPECT_EQ(old->Name.English, "Old");
  EXPECT_NE(GameConfigData::CurrentData()->Number(), oldNumber);
}

}  // namespace
}  // namespace Tovra
