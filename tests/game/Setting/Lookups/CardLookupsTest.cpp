/*
 * Checks which table answers a question about strains, managers, their levels and skills: that of
 * the main game or that of an event. The fixture configures a main game, a card event and a skill
 * tree event, and puts the player at location 1. Each test then changes what the answer hangs on,
 * namely whether an event is live, joined or the place where the player stands, and asks again.
 */
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/ManagerLevelSettings.h"
#include "game/Setting/ManagerSetting.h"
#include "game/Setting/ManagerUpgradeSettings.h"
#include "game/Setting/SkillTreeSetting.h"
#include "game/Setting/StrainLevelSettings.h"
#include "game/Setting/StrainPropertySetting.h"
#include "game/Setting/StrainSetting.h"
#include "game/State/Event/EventState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedBusiness.h"
#include "tests/support/SettingsTest.h"

namespace Tovra {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

struct CardLookupsTest : SettingsTest {
  CardLookupsTest() {
    // The l of an event names the balance that PutBalance supplies below. Fir has a summer and a
    // winter look, so a test can tell from the name which of the event's visual keys was used.
    Configure(R"(
      "events": [{"k": "eventCards", "l": "cards", "svk": "summer", "asvk": "winter", "mvk": "summer"},
                 {"k": "eventTree", "l": "tree"}],
      "locationSettings": [{"id": "1", "c": "1", "pgs": [], "ps": []}],
      "strains": [{"key": "Hay", "l": "1", "ra": "Rare"}, {"key": "Oat", "l": "2", "ra": "Rare"}],
      "strainLevels": [{"ra": "Rare", "lv": 1, "cr": 10}, {"ra": "Rare", "lv": 2, "cr": 20}],
      "eventStrainVisuals": [{"key": "Fir", "vk": "summer", "na": "Green"}, {"key": "Fir", "vk": "winter", "na": "White"}],
      "managers": [{"id": "Ida", "cty": "1", "p": 1}, {"id": "Jon", "cty": "1"}, {"id": "Kim", "cty": "2"}],
      "managerLevels": [{"lv": 1, "cr": 10}, {"lv": 2, "cr": 20}],
      "eventManagerVisuals": [{"id": "Elf", "vk": "summer", "n": "Sunny"}],
      "skills": [{"Key": "s", "SkillType": "A", "SkillTarget": "B_C"}, {"Key": "A_B_C", "SkillType": "Tap"}],
      "skillLevels": [{"Key": "s", "Level": 0}, {"Key": "s", "Level": 1}])");
    PutBalance("cards", R"({"etp": "Card", "cardEventStrains": [{"key": "Fir", "ra": "Rare"}],
      "eventStrainLevels": [{"ra": "Rare", "lv": 1, "cr": 7}], "cardEventStrainProperties": [{"k": "Fir", "l": 1, "p": 3}],
      "eventAssignedManagers": [{"id": "Elf"}], "cardEventManagerLevels": [{"lv": 1, "cr": 7}],
      "eventManagerUpgrades": [{"id": "Elf", "lvl": 1, "cd": 30}]})");
    PutBalance("tree", R"({"etp": "SkillTree", "eventAssignedManagers": [{"id": "Owl"}],
      "eventSkills": [{"Key": "s", "SkillType": "Tap"}], "eventSkillLevels": [{"Key": "s", "Level": 2}]})");
    StandAt("1");
  }
};

TEST_F(CardLookupsTest, AnEventsCardsAreFoundFromTheMomentItIsLive) {
  state->Account->TrackedTs = 1'700'000'000;
  EXPECT_FALSE(Lookups::FindStrain("Fir") || Lookups::FindManager("Elf"));
  const auto& event = Lookups::FindEvent("eventCards");
  // Starting at the tracked time and lasting one day makes the event live without the player
  // joining it. Its cards are found from here on.
  event->SetStartTimestamp(1'700'000'000);
  event->DurationDays = 1;

  EXPECT_EQ(Lookups::FindStrain("Fir")->LocationId, "eventCards");
  EXPECT_EQ(Lookups::FindStrainPropertyLevel(1, "Fir")->ProfitMultiplier, 3);
  EXPECT_EQ(Lookups::FindManager("Elf")->Name, "Sunny");
  EXPECT_EQ(Lookups::FindManagerUpgradeLevel(1, "Elf")->Cooldown, 30);

  JoinEvent("eventTree");
  EXPECT_FALSE(Lookups::FindStrain("Fir")) << "the joined event comes first";
  // Owl is assigned in the joined tree event, yet is found just when the event is named in the
  // call.
  EXPECT_FALSE(Lookups::FindManager("Owl"));
  EXPECT_TRUE(Lookups::FindManager("Owl", "eventTree"));
}

TEST_F(CardLookupsTest, TheAlternativeLooksAreForPlayersOnTheDefaultBalance) {
  // White comes from winter, the asvk of the event. Once the state says that the alternative
  // balance was assigned at the start, the svk applies and the name is Green.
  EXPECT_EQ(Lookups::FindCardEventStrain("Fir", "eventCards")->Name.English, "White");
  JoinEvent("eventCards").WasAssignedAltBalanceKeyAtStart = true;
  EXPECT_EQ(Lookups::FindCardEventStrain("Fir")->Name.English, "Green");
}

TEST_F(CardLookupsTest, OnlyManagerLevelsOfACardEventFallBackOnTheMainGame) {
  JoinEvent("eventCards");
  EXPECT_EQ(Lookups::FindStrainLevel(1, "Hay")->CardsRequired, 10);
  // Hay is a main game strain and needs 10 cards at level 1, but naming the event switches to its
  // table, where Rare needs 7.
  EXPECT_EQ(Lookups::FindStrainLevel(1, "Hay", "eventCards")->CardsRequired, 7);
  EXPECT_EQ(Lookups::FindStrainLevel(1, "Fir")->CardsRequired, 7);
  // The event has no row for level 2, and the 20 of the main game is not used for a strain. For
  // the manager Elf below it is.
  EXPECT_FALSE(Lookups::FindStrainLevel(2, "Fir") || Lookups::FindStrainLevel(1, "Straw"));
  EXPECT_EQ(Lookups::FindManagerLevel(1, "Ida")->CardsRequired, 10);
  EXPECT_EQ(Lookups::FindManagerLevel(1, "Elf")->CardsRequired, 7);
  EXPECT_EQ(Lookups::FindManagerLevel(2, "Elf")->CardsRequired, 20);
}

TEST_F(CardLookupsTest, ListsOfCardsFollowCountryRoleAndLocation) {
  const auto keys = [](auto managers) { return ValuesOf(managers, &ManagerSetting::Key); };
  // The list stays empty until the player has a state for the country, although he already stands
  // at location 1.
  EXPECT_THAT(Lookups::FindManagersForCountry(), IsEmpty());
  for (const char* id : {"1", "2"})
    state->Business->AllCountriesState.Set(id, Engine::MakePtr<CountryState>(id));
  EXPECT_THAT(keys(Lookups::FindManagersForCountry()), ElementsAre("Ida", "Jon"));
  EXPECT_THAT(keys(Lookups::FindManagersForCountry(ManagerRoles::StockRoom)), ElementsAre("Ida"));
  EXPECT_THAT(Lookups::FindManagersForCountry("2"), IsEmpty());
  // Country 2 has its state by now, but Kim stays hidden until this setting is on.
  Lookups::Settings().Defaults->IsCanadaUnlockable = true;
  EXPECT_THAT(keys(Lookups::FindManagersForCountry("2")), ElementsAre("Kim"));
  EXPECT_THAT(ValuesOf(Lookups::FindStrainsByRarity(RarityLevels::Rare), &StrainSetting::Key),
              ElementsAre("Hay", "Oat"));

  StandAt("eventCards");
  EXPECT_THAT(ValuesOf(Lookups::FindStrainsByLocation("eventCards"), &StrainSetting::Key),
              ElementsAre("Fir"));
  EXPECT_THAT(ValuesOf(Lookups::FindStrainsByLocation("2"), &StrainSetting::Key), ElementsAre("Oat"));
  EXPECT_THAT(keys(Lookups::FindManagersForCountry(ManagerRoles::GrowRoom)), ElementsAre("Elf"));
}

TEST_F(CardLookupsTest, SkillsComeFromTheTreeOfThePlaceAndTypesNeverPassForKeys) {
  EXPECT_EQ(Lookups::FindSkillByType("A", "B_C")->Key, "s");
  // Type A with target B_C and type A_B with target C would both join to A_B_C, which is also the
  // key of another skill. The parts must therefore match one by one.
  EXPECT_FALSE(Lookups::FindSkillByType("A_B", "C"));
  EXPECT_EQ(Lookups::FindSkill("A_B_C"), Lookups::FindSkillByType("Tap"));
  EXPECT_TRUE(Lookups::FindSkillLevel("s", 1));
  // A row for level 0 is configured, and still it is not returned.
  EXPECT_FALSE(Lookups::FindSkillLevel("s", 0));

  JoinEvent("eventTree");
  EXPECT_EQ(Lookups::FindEventSkillByType("Tap")->Key, "s");
  // Joining the event is not enough here: the main skill s of type A answers until the player
  // stands in the event, and then the Tap skill of the same key does.
  EXPECT_EQ(Lookups::FindEventOrMainSkill("s")->SkillType, "A");
  EXPECT_FALSE(Lookups::FindEventSkillLevel("s", 2));
  StandAt("eventTree");
  EXPECT_EQ(Lookups::FindEventOrMainSkill("s")->SkillType, "Tap");
  EXPECT_TRUE(Lookups::FindEventSkillLevel("s", 2));
}

}  // namespace
}  // namespace Tovra
