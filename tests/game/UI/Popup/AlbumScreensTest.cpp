/*
 * Opens the albums of strains and managers in the running game and looks at their cards, at the
 * way to a card's details and at the gift of first managers to old players. The fixture gives the
 * cards levels 0 and 1 in turn, so both kinds are at hand. Its destructor fails a test that has
 * left a warning in the log.
 */
#include <gmock/gmock.h>

#include "bench/samples/Furnishing.h"
#include "bench/samples/PlayedGame.h"
#include "engine/Interface/Button.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Search.h"
#include "engine/Scene/World.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/ManagerSetting.h"
#include "game/Setting/StrainSetting.h"
#include "game/State/Cards/ManagerState.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedGuidance.h"
#include "game/State/Root/SavedTotals.h"
#include "game/UI/Components/Records/ManagerInfoComponent.h"
#include "game/UI/Components/Records/StrainInfoComponent.h"
#include "game/UI/Popup/Managers/PopupManagerCollectionList.h"
#include "game/UI/Popup/Screens.h"
#include "game/UI/Popup/Strains/PopupStrainsList.h"
#include "tests/support/CapturedLog.h"

namespace Tovra {
namespace {

using namespace Engine;

// The shipped world, where the player has every second card.
class AlbumScreensTest : public testing::Test {
 protected:
  AlbumScreensTest() {
    Bench::Furnish(played, {.Rooms = 1, .Level = 10});
    // The remainder alternates from 0: the first strain gets level 0, the second level 1, the
    // third level 0 again.
    for (int index = 0; const auto& strain : GameSettingsManager::Settings().Strains)
      State().FindOrCreateStrainState(strain->Key)->Level = index++ % 2;
    for (int index = 0; const auto& manager : GameSettingsManager::Settings().Managers)
      State().FindOrCreateManagerState(manager->Key)->Level = index++ % 2;
  }
  ~AlbumScreensTest() override { EXPECT_THAT(log.Lines, testing::IsEmpty()); }

  static GameState& State() { return *BaseComponent::gameState(); }
  static SceneObject& Screen(std::string_view name) { return *FindNamed(World::Current().Root(), name); }
  template <class Card>
  static std::vector<Ref<Card>> Cards(std::string_view screen) {
    return FindAllBelow<Card>(Screen(screen), Among::All);
  }
  void Open(std::string_view screen) {
    Screens::Show(screen);
    played.game.RunFor(0.5);
  }

  Bench::PlayedGame played;
  // Declared after the game, so it starts with the finished game and not with its construction.
  CapturedLog log{Log::Level::Warning};
};

TEST_F(AlbumScreensTest, AnAlbumThatIsAskedForAgainShowsTheSameCards) {
  Open("PopupStrains");
  const auto strains = Cards<PopupStrainsListItem>("PopupStrains");
  EXPECT_FALSE(strains.empty());
  Open("PopupStrains");
  // Here the album is asked for while it is still open; the managers' album below is hidden in
  // between. Both must give the same cards in the same order.
  EXPECT_EQ(Cards<PopupStrainsListItem>("PopupStrains"), strains);
  Open("PopupManagerCollection");
  const auto managers = Cards<PopupManagerCollectionListItem>("PopupManagerCollection");
  EXPECT_FALSE(managers.empty());
  Screens::HideAll();
  Open("PopupManagerCollection");
  EXPECT_EQ(Cards<PopupManagerCollectionListItem>("PopupManagerCollection"), managers);
}

TEST_F(AlbumScreensTest, OnlyACardThatThePlayerHasLeadsToItsDetails) {
  Open("PopupManagerCollection");
  const auto tap = [this](int level) {
    for (const auto& card : Cards<PopupManagerCollectionListItem>("PopupManagerCollection")) {
      // The first card of the wanted level decides. If there is none, the answer is false as well.
      if (!card->Manager || State().FindOrCreateManagerState(card->Manager->Key)->Level != level) continue;
      card->ManagerCardClicked();
      played.game.RunFor(0.1);
      return Screens::IsVisible("PopupManagerDetails");
    }
    return false;
  };
  // The level 0 card must come first: details left open by the other tap would make this one look
  // successful.
  EXPECT_FALSE(tap(0));
  EXPECT_TRUE(tap(1));
}

TEST_F(AlbumScreensTest, AnOldPlayerIsGivenHisFirstManagersOnce) {
  // Drops what was logged so far, so the check at the end judges only what follows.
  log.Lines.clear();
  Bench::BuildBusiness({.LocationId = "2", .Rooms = 1, .Level = 1});
  // The version is written before the restart, as the check for the greeting is made while the
  // game starts.
  const auto greets = [this](const char* installedVersion) {
    State().Account->InstallVersion = installedVersion;
    played.Restart(1);
    played.game.RunFor(2);
    return Screens::IsVisible("PopupManagersIntro");
  };
  played.game.RunFor(2);
  EXPECT_FALSE(greets("1.60")) << "who has been asked before";
  // The flag is set once the check was made, whatever its outcome. It must be cleared before a
  // start can ask again: 1.69 then gets no greeting but sets the flag, and 1.68 is greeted.
  State().Guidance->HasCheckedToShowManagerUpgrades = false;
  EXPECT_FALSE(greets("1.69"));
  EXPECT_TRUE(State().Guidance->HasCheckedToShowManagerUpgrades);
  State().Guidance->HasCheckedToShowManagerUpgrades = false;
  ASSERT_TRUE(greets("1.68"));

  const int crates = State().Totals->TotalCratesOpened;
  const Ref<Button> claim = FindBelow<Button>(*FindNamed(Screen("PopupManagersIntro"), "Claim"));
  claim->Click();
  // The second click follows without a frame in between and must not open a second crate.
  claim->Click();
  played.game.RunFor(0.5);
  EXPECT_EQ(State().Totals->TotalCratesOpened, crates + 1);
  // The flag is not cleared this time, so the same version is not greeted again.
  EXPECT_FALSE(greets("1.68"));
}

}  // namespace
}  // namespace Tovra
