/*
 * Checks which pictures, colours and labels the game's records choose for themselves. The fixture
 * configures a small world of countries, strains, boosts, deals and events, and the tests compare
 * sprite names, mostly in tables of cases. Many answers depend on the place, so StandAt moves the
 * player before the same record is asked again. Two tests read the game's built-in configuration
 * instead, to check that its records have the art and labels that the code looks up.
 */
#include <gmock/gmock.h>

#include <set>

#include "game/Setting/CountrySetting.h"
#include "game/Setting/Event/EventOfferRewardSetting.h"
#include "game/Setting/Event/EventOfferSetting.h"
#include "game/Setting/Event/EventRewardSetting.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/Features/ConsumableBoostSetting.h"
#include "game/Setting/Index/LabelIndex.h"
#include "game/Setting/LabelSetting.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/ResourceDataManager.h"
#include "game/Setting/Rewards/EventRewardDrop.h"
#include "game/Setting/Store/AdOfferSetting.h"
#include "game/Setting/Store/StoreLocationPackageSetting.h"
#include "game/Skins/CurrencySkin.h"
#include "game/Skins/RarityColors.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Store/DailyDealSlotState.h"
#include "tests/support/EconomyTest.h"
#include "tests/support/NameOf.h"

namespace Tovra {
namespace {

struct RecordLooks : EconomyTest {
  RecordLooks() {
    // Several cases rest on gaps in these records. Country 2 has no cashIcon, the deal "lost"
    // names a boost that does not exist, and the events differ in whether they have an icon or a
    // currency skin.
    Configure(R"(
        "countries": [{"id": "1", "cashIcon": "Cash-1", "locations": ["1"]}, {"id": "2", "locations": ["6"]}],
        "locationSettings": [{"id": "1", "c": "1", "ico": "Location-1", "pgs": [], "ps": []},
                             {"id": "6", "c": "2", "ico": "Location-6", "pgs": [], "ps": []}],
        "strains": [{"key": "Hay", "na": "Hay", "ra": "Rare", "bi": "Tray", "pli": "Portrait-Plant"}],
        "managers": [{"id": "Ida", "pfab": "Outfit-Manager03"}],
        "consumableBoosts": [{"k": "double", "t": 0, "m": 2, "d": 3600, "i": "Ring", "ica": "Rays", "r": "Epic"},
                             {"k": "cash", "t": 2, "d": 7200, "i": "ui_icon_cash"}],
        "lootTables": [{"tid": "epics", "it": "ConsumableBoost", "iv": "double"}],
        "storeChests": [{"k": "big", "c": "Crate3"}],
        "avatars": [{"k": "joe", "n": "Joe"}],
        "dailyDeals": [{"k": "strain", "rt": "Card"}, {"k": "manager", "rt": "ManagerCard"},
                       {"k": "gems", "rt": "Gems"}, {"k": "tokins", "rt": "Buds", "ico": "Ring"},
                       {"k": "chest", "rt": "Chest", "rv": "big"}, {"k": "lost", "rt": "Boost", "rv": "gone"}],
        "events": [{"k": "eventFair", "l": "fair", "i": "Unknown"}, {"k": "eventLab", "l": "lab"},
                   {"k": "eventShow", "l": "fair", "cs": "FairCash"}])");
    // The events take their kind from these balances through their "l" key: eventFair and
    // eventShow share the card balance, and eventLab has a skill tree with an icon of its own.
    PutBalance("fair", R"({"etp": "Card"})");
    PutBalance("lab", R"({"etp": "SkillTree", "di": "Flag-2"})");
    StandAt("1");
  }

  // Hay is the one strain that is configured, so a drop refers to an existing strain unless a test
  // names another.
  static EventRewardDrop Drop(const char* type, const char* value, const char* strain = "Hay") {
    EventRewardDrop drop;
    drop.mRewardType = type;
    drop.mRewardValue = value;
    drop.mRewardStrain = strain;
    return drop;
  }
};

TEST_F(RecordLooks, ARewardHasItsIconsAndItsLabel) {
  // The gem icon changes between 331 and 332, while the large one stays the same. Three research
  // points have their own picture and four take the one for six. In "3:epics" the count stands
  // before the colon and the loot table after it. An unknown type, crate or avatar gives an empty
  // label instead of an error, and so does a boost written with a count.
  const struct {
    const char *Type, *Value, *Icon, *Large, *Label;
  } cases[] = {
      {"Gems", "1", "ui_item_gems_1", "ui_item_gems_2", "1 Gem"},
      {"Gems", "331", "ui_item_gems_1", "ui_item_gems_2", "331 Gems"},
      {"Gems", "332", "ui_item_gems_2", "ui_item_gems_2", "332 Gems"},
      {"Gems", "5000", "ui_item_gems_6", "ui_item_gems_2", "5000 Gems"},
      {"Buds", "40", "ui_icon_tokin", "ui_item_tokin_3", "40 Tokins"},
      {"SkillPoints", "1", "SkillPoints-1", "SkillPoints-1", "1 Research Point"},
      {"SkillPoints", "3", "SkillPoints-3", "SkillPoints-3", "3 Research Points"},
      {"SkillPoints", "4", "SkillPoints-6", "SkillPoints-6", "4 Research Points"},
      {"Card", "3:epics", "ui_icon_card_epic", "ui_icon_card_group", "3 Epic strain cards"},
      {"ManagerCard", "none", "ui_icon_card_manager_common", "Icon-Manager-Cards", "1 Common manager card"},
      {"Card2", "3:epics", "", "", ""},
      {"StrainReward2", "12", "Portrait-Plant", "Portrait-Plant", "Unlock 12x Hay!"},
      {"Crate", "Crate4", "Icon-Crate4", "Icon-Crate4", "Gold Crate"},
      {"Crate", "Barrel", "", "", ""},
      {"Boost", "double", "Ring", "Ring", "2x Profit for 1 hour"},
      {"Boost", "cash", "ui_icon_cash", "Clock", "2 hours of Income"},
      {"Boost", "2:double", "", "", ""},
      {"Avatar", "joe", "", "", "Joe Avatar"},
      {"Avatar", "jim", "", "", ""},
  };
  for (const auto& expected : cases) {
    SCOPED_TRACE(std::string(expected.Type) + " " + expected.Value);
    const EventRewardDrop drop = Drop(expected.Type, expected.Value);
    EXPECT_EQ(NameOf(drop.IconSprite()), expected.Icon);
    EXPECT_EQ(NameOf(drop.IconLarge()), expected.Large);
    EXPECT_EQ(drop.Label(), expected.Label);
  }
  EXPECT_EQ(Drop("Card", "3:epics").LabelNoCount(), "Epic strain cards");
  // The loot table "epics" holds the boost "double", which is recorded as Epic.
  EXPECT_EQ(Drop("Card", "3:epics").IconColor(), RarityColors::Lookup(RarityLevels::Epic));
  // A type that is not known gets the default colour, and a strain that is not known an empty
  // label.
  EXPECT_EQ(Drop("Card2", "3:epics").IconColor(), Engine::Color());
  EXPECT_EQ(Drop("StrainReward1", "2", "Gone").Label(), "");
  // With Hay at level 1 the label no longer speaks of unlocking: "2x Hay" instead of the "Unlock
  // 12x Hay!" form in the table above.
  state->FindOrCreateStrainState("Hay")->Level = 1;
  EXPECT_EQ(Drop("StrainReward1", "2").Label(), "2x Hay");
}

TEST_F(RecordLooks, EventsHaveAPictureForAllCashThatIsSold) {
  // This is the built-in configuration, not the one of the fixture, so a new boost in the game's
  // data is checked here as well.
  const auto world = GameConfigData::ConfigDataFromBuild();
  for (const auto& boost : world->Settings.ConsumableBoosts) {
    // Only boosts that pay out at once are sold as cash; the others need no cash picture.
    if (!boost->IsInstantIncome()) continue;
    EXPECT_NE(CurrencySkin::NameToSpriteType(boost->Icon), CashSpriteType::Unknown) << boost->Key;
  }
}

TEST_F(RecordLooks, CashAndBoostsLookAsTheyDoWhereThePlayerStands) {
  // Both records are looked up once and kept through all the moves, so a change of picture comes
  // from the place alone.
  const auto boost = Lookups::FindConsumableBoost("double");
  const auto cash = Lookups::FindConsumableBoost("cash");
  AdOfferSetting offer;
  offer.mRewardType = "Boost";
  offer.mRewardValue = "cash";
  // Location 6 belongs to country 2: the boost shows its "ica" picture there, and cash has no icon
  // because the country names none. Both events share the event cash. Only eventLab, with its
  // skill tree, has its own research icon, and only eventFair calls its tokins E-Coins.
  const struct {
    const char *Location, *Boost, *Cash, *Offer, *Research, *Tokins;
  } cases[] = {
      {"1", "Ring", "ui_icon_cash", "ui_item_cash_2", "ui_icon_skill", "Tokins"},
      {"6", "Rays", "", "ui_item_cash_canadian_2", "ui_icon_skill", "Tokins"},
      {"eventFair", "Ring", "Cash-Event", "ui_item_cash_event_2", "ui_icon_skill", "E-Coins"},
      {"eventLab", "Ring", "Cash-Event", "ui_item_cash_event_2", "ui_icon_event_skill", "Tokins"},
  };
  for (const auto& expected : cases) {
    SCOPED_TRACE(expected.Location);
    StandAt(expected.Location);
    EXPECT_EQ(NameOf(boost->IconSprite()), expected.Boost);
    EXPECT_EQ(NameOf(cash->IconSprite()), expected.Cash);
    EXPECT_EQ(NameOf(offer.IconLarge()), expected.Offer);
    EXPECT_EQ(NameOf(CurrencySkin::ResearchPointSprite()), expected.Research);
    EXPECT_EQ(CurrencySkin::TokinNamePlural(), expected.Tokins);
  }
}

TEST_F(RecordLooks, TheTokinsOfAnEventAreNotTakenForThoseOfHome) {
  EventOfferRewardSetting offered;
  offered.Type = EventOfferRewardTypes::Tokins;
  // At home an offer shows a larger picture than a single tokin. In eventShow, which has the skin
  // FairCash, both are the same sprite.
  for (const auto& [place, single, offer] : {std::tuple("1", "ui_icon_tokin", "ui_item_tokin_3"),
                                             std::tuple("eventShow", "Fair-Tokin", "Fair-Tokin")}) {
    StandAt(place);
    EXPECT_EQ(NameOf(CurrencySkin::TokinSprite()), single);
    EXPECT_EQ(NameOf(offered.IconSprite()), offer);
  }
}

TEST_F(RecordLooks, EachEventOfTheWorldHasANameForTokinsOfItsOwn) {
  const LabelIndex labels(ResourceDataManager::LoadText("Config/Labels"));
  const auto world = GameConfigData::ConfigDataFromBuild();
  std::set<std::string> names;
  for (const auto& event : world->Settings.Events) {
    // Events that are not based on cards are passed over, so they need no labels for tokins.
    if (!event->IsCardBasedEvent()) continue;
    const auto found = labels.Find(event->LocationSkinId() + "-tokins");
    // Stops the test here, because the first label found is read below.
    ASSERT_FALSE(found.empty()) << event->Key;
    EXPECT_FALSE(labels.Find(event->LocationSkinId() + "-tokin").empty()) << event->Key;
    // The insertion fails for a name that is already in the set, so two events that call their
    // tokins the same are caught at the second.
    EXPECT_TRUE(names.insert(found[0]->Body_En).second) << event->Key;
  }
  // Without this the test would also pass if the loop had skipped all events.
  EXPECT_FALSE(names.empty());
}

TEST_F(RecordLooks, AnEventsLandmarkIsItsIconOrElseATrophy) {
  // The balance of eventLab names Flag-2 under "di". That of eventFair names nothing, so the
  // trophy stands in.
  EXPECT_EQ(NameOf(Lookups::FindLocation("eventLab")->LandmarkIcon()), "Flag-2");
  EXPECT_EQ(NameOf(Lookups::FindLocation("eventFair")->LandmarkIcon()), "Icon-Trophy3");
}

TEST_F(RecordLooks, TheArtHasWhatOffersAndTrophiesAskForByThemselves) {
  using enum EventOfferRewardTypes;
  EventOfferRewardSetting reward;
  // The value names a boost for the types that need one. No icon is set on the reward, so the
  // picture has to follow from the type and the value.
  reward.Value = "cash";
  for (const auto type : {Boost, AdBoost, Gems, Tokins, ProfitMult, SkillPoints, Gears}) {
    reward.Type = type;
    EXPECT_TRUE(reward.IconSprite()) << static_cast<int>(type);
  }
  EventRewardSetting step;
  step.TrophyName = "Trophy2";
  // The big and the small trophy are expected to be the same sprite.
  EXPECT_EQ(NameOf(step.TrophySpriteBig()), "Icon-Trophy2");
  EXPECT_EQ(NameOf(step.TrophySpriteSmall()), "Icon-Trophy2");
}

TEST_F(RecordLooks, AKeyOfACardShowsThatCard) {
  // A key may belong to a manager, whose head is shown, or to a strain, which shows its "bi"
  // picture. Ring is neither: the HUD takes it as the name of a sprite, while the required item
  // stays without a picture.
  const struct {
    const char *Key, *Hud, *Required;
  } cases[] = {{"Ida", "Manager03-Head", "Manager03-Head"}, {"Hay", "Tray", "Tray"}, {"Ring", "Ring", ""}};
  for (const auto& expected : cases) {
    EventOfferSetting offer;
    PlotGroupSetting row;
    offer.HudIconName = row.RequiredItemId = expected.Key;
    EXPECT_EQ(NameOf(offer.HudIconSprite()), expected.Hud);
    EXPECT_EQ(NameOf(row.RequiredItemSprite()), expected.Required);
  }
}

TEST_F(RecordLooks, ADailyDealShowsWhatItOffers) {
  // For cards the slot's value decides, so an unknown strain leaves the icon empty. Tokins use the
  // icon set on the deal, and gems have none and fall back to a common one. The chest is found
  // through the deal's own "rv", as the slot's value is empty here.
  const struct {
    const char *Deal, *Value, *Icon;
  } cases[] = {{"strain", "Hay", "Portrait-Plant"},
               {"strain", "Gone", ""},
               {"manager", "Ida", "Manager03-Head"},
               {"gems", "", "ui_item_gems_2"},
               {"tokins", "", "Ring"},
               {"chest", "", "Icon-Crate3"},
               {"lost", "", ""},
               {"", "", ""}};
  for (const auto& expected : cases) {
    DailyDealSlotState slot;
    slot.AssignedOffer = expected.Deal;
    slot.AssignedOfferValue = expected.Value;
    EXPECT_EQ(NameOf(slot.AssignedOfferIcon()), expected.Icon) << expected.Deal;
  }
}

TEST_F(RecordLooks, ALocationsPackageShowsTheLocationOnceThePlayerKnowsIt) {
  StoreLocationPackageSetting package;
  package.Location = "6";
  // The player has not been to location 6 yet, so the package shows a crate. Standing there once
  // makes the location known, and its own icon appears.
  EXPECT_EQ(NameOf(package.ChestIcon()), "Icon-Crate1");
  StandAt("6");
  EXPECT_EQ(NameOf(package.ChestIcon()), "Location-6");
}

}  // namespace
}  // namespace Tovra
