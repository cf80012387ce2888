/*
 * Shows one strain with its present and next level side by side, and sells the step between them.
 * ShowFor stores the strain in the single instance and shows it; from then on Refresh rebuilds the
 * texts from the StrainState whenever rates, Tokins or the inventory change. Refresh hands that
 * state to three helpers, for levels, price and places. UpgradeClicked tries the purchase first
 * and looks for the reason only when it fails. ShowStrainsOnClose, set by whoever opens the popup,
 * decides whether hiding it leads back to the album.
 */
#include "game/UI/Popup/Strains/PopupStrainDetails.h"

#include "engine/Core/NumberText.h"
#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Interface/ScrollView.h"
#include "game/Core/Events/EconomyEvents.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Strains/SeedFetching.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Language.h"
#include "game/Setting/StrainLevelSettings.h"
#include "game/Setting/StrainPropertySetting.h"
#include "game/Setting/StrainSetting.h"
#include "game/Skins/RarityColors.h"
#include "game/State/Cards/HasCardsHere.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/GameState.h"
#include "game/UI/Components/Pictures/ButtonColor.h"
#include "game/UI/Components/Records/RarityWidgets.h"
#include "game/UI/Components/Records/StrainInfoComponent.h"
#include "game/UI/Messages/Say.h"
#include "game/UI/Popup/Shortfall.h"
#include "game/UI/Popup/Strains/PopupStrainInfo.h"
#include "game/UI/Popup/Strains/PopupStrainUpgraded.h"
#include "game/UI/Popup/Strains/SeedQuestion.h"
#include "game/UI/Popup/Strains/StrainPlaces.h"
#include "game/UI/Popup/Strains/StrainTexts.h"
#include "game/UI/Widgets/ChangeRow.h"
#include "game/Util/Strings.h"

using namespace Engine;

namespace Tovra {
namespace {

using Language::Lookup;

const ComponentRegistration<PopupStrainDetails> RegisteredPopupStrainDetails;

// For what a locked strain does not have yet.
constexpr const char* Nothing = "-";
// Below more there is no room for the seeds that are left.
constexpr std::size_t MostPlacesAboveSeeds = 2;

}  // namespace

void PopupStrainDetails::ShowFor(Ptr<StrainSetting> strain) {
  if (!strain) return;
  if (!HasCardsHere()) return PopupStrainInfo::ShowFor(std::move(strain), false);
  // The strain has to be stored before Show, because Refresh does nothing without one.
  Instance()->strainSetting = std::move(strain);
  Instance()->Show();
}

void PopupStrainDetails::Open(const ScreenRequest& request) {
  ShowFor(GameSettingsManager::FindStrain(request.Key));
}

void PopupStrainDetails::Refresh() {
  if (!strainSetting) return;
  // A strain that the player has never had may have no state yet. Creating one lets the helpers
  // below take it by reference and show a locked strain like any other.
  const Ptr<StrainState> strain = gameState()->FindOrCreateStrainState(strainSetting->Key);
  _strainUI->strainSetting = strainSetting;
  _strainUI->Refresh();
  _titleLabel->SetText(std::string(strainSetting->Name));
  _rarityLabel->SetText(RarityText(*strainSetting));
  _rarityPlate->SetColor(RarityColors::Lookup(strainSetting->Rarity));
  RefreshLevels(*strain);
  RefreshPrice(*strain);
  RefreshPlaces(strain);
}

void PopupStrainDetails::UpgradeClicked() {
  // A second tap must not buy a level behind the reveal of the first.
  if (!strainSetting || PopupStrainUpgraded::Instance()->IsVisible()) return;
  const Ptr<StrainState> strain = gameState()->FindOrCreateStrainState(strainSetting->Key);
  if (!strain->IsUnlocked()) return;
  // LevelUp reports by its result whether the level was gained. The cost is read only after a
  // failure, so it belongs to the level that could not be bought.
  if (strain->LevelUp()) return PopupStrainUpgraded::Instance()->ShowForStrain(strainSetting);

  const auto cost = strain->NextLevelCost();
  // A retry goes through the whole method again. If Tokins are still short once the cards are
  // there, the next pass ends in the Tokins offer.
  const auto retry = [this] { UpgradeClicked(); };
  // The order of the cases matters. No cost means that there is no further level; enough cards
  // means that Tokins were what was missing; only then are cards the problem. They are offered for
  // sale unless the strain is Legendary or the settings forbid it, and otherwise the player is
  // told how many are missing: with a cost of 10 cards and 7 in hand, 3.
  if (!cost) {
    Say("upgrade-max", "{0} is upgraded to the Maximum level.", {strainSetting->Name});
  } else if (strain->HasCardsForLevelUp()) {
    Shortfall::Offer(Showing(), Shortfall::Currency::Tokins, cost->Tokins, retry);
  } else if (strainSetting->Rarity != RarityLevels::Legendary && defaultSettings().CanPurchaseStrainCard()) {
    Shortfall::OfferCards(Showing(), *strainSetting, retry);
  } else {
    Say("upgrade-need", "To upgrade you need {0} more {1} cards!",
        {std::to_string(cost->Cards - strain->StrainCardCount()), strainSetting->Name});
  }
}

void PopupStrainDetails::FetchSeed() {
  // The question gets a function and not a finished offer, so each call works out the offer from
  // the strain's state at that moment.
  const auto findOffer = [strain = gameState()->FindStrainState(strainSetting->Key)] {
    return SeedFetching::OfferOf(*strain);
  };
  SeedQuestion::Ask(findOffer, {});
}

void PopupStrainDetails::OnBeforeShow() {
  KeepFresh([this] { Refresh(); }, {Follow::Rates, Follow::Tokins, GameEvents::OnInventoryChanged});
  // The popup is one instance reused for all strains, so without this a new strain would open
  // scrolled to where the last one was left.
  for (const Ref<ScrollView>& view : FindAllBelow<ScrollView>(Object(), Among::All)) {
    view->Content()->transform().SetAnchoredPosition({});
  }
}

void PopupStrainDetails::OnHide() {
  // The flag is read and cleared in one step, before the album is shown. Otherwise a later showing
  // that did not come from the album would lead there too.
  if (std::exchange(ShowStrainsOnClose, false)) Screens::Show("PopupStrains");
}

void PopupStrainDetails::Fields(FieldList& f) {
  Popup::Fields(f);
  f("StrainUI", _strainUI);
  f("TitleLabel", _titleLabel);
  f("RarityLabel", _rarityLabel);
  f("RarityPlate", _rarityPlate);
  f("ProfitRow", _profitRow);
  f("SeedRow", _seedRow);
  f("NextLevelStatLabel", _nextLevelStatLabel);
  f("DurationLabel", _durationLabel);
  f("StatsInUseLabel", _statsInUseLabel);
  f("UpgradeButton", UpgradeButton);
  f("UpgradeColor", _upgradeColor);
  f("UpgradeGlow", _upgradeGlow);
  f("UpgradeBudCost", _upgradeBudCost);
  f("ProductionRoot", _productionRoot);
  f("ProductionRows", _productionRows);
  f("PlantedSeedsRoot", _plantedSeedsRoot);
  f("NoPlantedSeedsRoot", _noPlantedSeedsRoot);
  f("PlantedSeedsList", _plantedSeedsList);
  f("SeedsLeftRoot", _seedsLeftRoot);
  f("SeedsLeftLabel", _seedsLeftLabel);
  f("FetchButton", _fetchButton);
  f("UpgradeClicked", &PopupStrainDetails::UpgradeClicked);
  f("FetchSeed", &PopupStrainDetails::FetchSeed);
}

void PopupStrainDetails::RefreshLevels(const StrainState& strain) {
  const auto& level = strain.CurrentLevelSettings();
  const auto& nextLevel = strain.NextLevelSettings();
  const auto& values = strain.CurrentPropertyLevelSettings();
  const auto& nextValues = strain.NextPropertyLevelSettings();
  _nextLevelStatLabel->SetText(
      nextLevel ? Strings::Format(Lookup("next-stats", "Level {0} Stats"), {std::to_string(nextLevel->Level)})
                : Lookup("max-stats", "Max Stats"));
  // Reads as planted out of available: 3 placements with 5 seeds give "3 / 5".
  _statsInUseLabel->SetText(std::to_string(strain.CurrentPlacementCount()) + " / " +
                            std::to_string(strain.MaxSeedsAvailable()));

  // A locked strain has no current values, so the next level's duration stands in, and the
  // strain's own setting if there is none either.
  const float growing = values       ? values->Duration
                        : nextValues ? nextValues->Duration
                                     : strainSetting->Duration;
  // The time per plant includes the walk to the next one: 30 seconds of growing and 2 of walking
  // count as 32. The label and the profit tooltip share this sum and so agree.
  const float seconds = growing + defaultSettings().WalkTimeBetweenPlants;
  _durationLabel->SetText(FloatText(seconds) + 's');
  // Now, next, and tooltip. A locked strain has "-" on the left, and one without a further level
  // has the Max text on the right.
  _profitRow->Show(
      {values ? StrainTexts::PerSecond(values->BaseBudValuePerSecond()) : Nothing,
       nextValues ? StrainTexts::PerSecond(nextValues->BaseBudValuePerSecond()) : StrainTexts::Max(),
       StrainTexts::BudValueTooltip(seconds)});
  // The left side counts the seeds the player really has, while the right side is the limit from
  // the next level's settings.
  _seedRow->Show({level ? std::to_string(strain.MaxSeedsAvailable()) : Nothing,
                  nextLevel ? std::to_string(nextLevel->PlacementLimit) : StrainTexts::Max(),
                  Lookup("tooltip-seeds", "Each seed lets this strain grow on one more table.")});
}

void PopupStrainDetails::RefreshPrice(const StrainState& strain) {
  const auto& nextLevel = strain.NextLevelSettings();
  _upgradeBudCost->SetText(nextLevel ? std::to_string(nextLevel->TokinCost) : StrainTexts::Max());
  _upgradeColor->SetAffordable(strain.CanAffordLevelUp(), *_upgradeBudCost);
  // Hidden for a locked strain, in line with UpgradeClicked, which refuses one. Colour and glow
  // both follow CanAffordLevelUp, so they change together.
  UpgradeButton->SetActive(strain.IsUnlocked());
  _upgradeGlow->SetActive(strain.CanAffordLevelUp());
}

void PopupStrainDetails::RefreshPlaces(const Ptr<StrainState>& strain) {
  // An event shows production rows and a normal location shows planted seeds, never both. The
  // event case returns early, so the parts below are set only outside events.
  const bool isEvent = EventManager::IsCurrentLocationEvent();
  _productionRoot->SetActive(isEvent);
  _plantedSeedsRoot->SetActive(!isEvent);
  if (isEvent) return _productionRows->ShowFor(strain);
  _plantedSeedsList->ShowFor(strain);
  // Counted after ShowFor, so that the number belongs to this strain and not to the one shown
  // before.
  const std::size_t places = _plantedSeedsList->DataItems().size();
  _noPlantedSeedsRoot->SetActive(places == 0);
  // With no places the notice for an unplanted strain is active instead. With 1 or 2 places the
  // seeds left are shown, and from 3 on the list takes their room.
  _seedsLeftRoot->SetActive(places > 0 && places <= MostPlacesAboveSeeds);
  _fetchButton->SetActive(static_cast<bool>(SeedFetching::OfferOf(*strain)));
  const int seeds = strain->CurrentSeedsAvailable();
  _seedsLeftLabel->SetText(
      seeds > 0
          ? Strings::Format(Lookup("strain-seeds-left", "Seeds left to plant: {0}"), {std::to_string(seeds)})
          : Lookup("strain-all-planted", "Every seed is planted!"));
}

}  // namespace Tovra
