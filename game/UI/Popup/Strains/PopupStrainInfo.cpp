/*
 * Fills a read-only card for one strain, either as it stands at the current location or as it
 * stands in the main game. ShowFor stores the strain and that choice in the single instance before
 * showing it, and Refresh reads both each time the inventory changes. Refresh first updates the
 * card, then finds the strain's state and picks the level to describe, and the labels follow from
 * that level. Unlike PopupStrainDetails it neither creates a state nor changes one.
 */
#include "game/UI/Popup/Strains/PopupStrainInfo.h"

#include "engine/Core/NumberText.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Events/EconomyEvents.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Language.h"
#include "game/Setting/LocationIds.h"
#include "game/Setting/StrainLevelSettings.h"
#include "game/Setting/StrainPropertySetting.h"
#include "game/Setting/StrainSetting.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/GameState.h"
#include "game/UI/Components/Records/StrainInfoComponent.h"
#include "game/UI/Popup/Strains/StrainTexts.h"
#include "game/Util/Strings.h"

using namespace Engine;

namespace Tovra {

const ComponentRegistration<PopupStrainInfo> RegisteredPopupStrainInfo;

void PopupStrainInfo::ShowFor(Ptr<StrainSetting> strain, bool forceMainGameStrainInfo) {
  if (!strain) return;
  Instance()->strainSetting = std::move(strain);
  // Set on each call, since the instance is reused and would otherwise keep the choice of the last
  // showing.
  Instance()->ForceMainGameStrainInfo = forceMainGameStrainInfo;
  Instance()->Show();
}

void PopupStrainInfo::Open(const ScreenRequest& request) {
  // Only a positive Number asks for the main game: 1 does, 0 does not.
  ShowFor(GameSettingsManager::FindStrain(request.Key), request.Number > 0);
}

void PopupStrainInfo::OnBeforeShow() {
  KeepFresh([this] { Refresh(); }, {GameEvents::OnInventoryChanged});
}

void PopupStrainInfo::Fields(FieldList& f) {
  Popup::Fields(f);
  f("StrainUI", _strainUI);
  f("TitleLabel", _titleLabel);
  f("StrainDescriptionLabel", _strainDescriptionLabel);
  f("CurrentLevelProfitLabel", _currentLevelProfitLabel);
  f("CurrentLevelSeedLabel", _currentLevelSeedLabel);
  f("DurationLabel", _durationLabel);
  f("GrowBonusTooltipLabel", _growBonusTooltipLabel);
}

void PopupStrainInfo::Refresh() {
  if (!strainSetting) return;
  _strainUI->strainSetting = strainSetting;
  _strainUI->AlwaysDisplayMainGameInfo = ForceMainGameStrainInfo;
  _strainUI->Refresh();
  // With the flag, the state and the level settings are both looked up for FirstLocationId, so
  // that they describe the same place.
  const std::string_view place = ForceMainGameStrainInfo ? FirstLocationId : std::string_view();
  const Ptr<StrainState> strain = gameState()->FindStrainState(strainSetting->Key, place);
  // Level, seeds and values all come from the state, so without one the labels below are left
  // alone.
  if (!strain) {
    return Quelmar::Dev::LogError("PopupStrainInfo::Refresh failed to find StrainState for: " +
                                  strainSetting->Key);
  }

  _titleLabel->SetText(std::string(strainSetting->Name));
  // The text is found under the strain's key with "-description" added, and each "{mult}" in it
  // becomes the bonus multiplier.
  _strainDescriptionLabel->SetText(Strings::ReplaceAll(Language::Lookup(strainSetting->Key + "-description"),
                                                       "{mult}",
                                                       FloatText(strainSetting->BonusProfitMultiplier)));
  // A locked strain has no current level, so it is described by the level it would reach next.
  const bool isUnlocked = strain->IsUnlocked();
  const auto& level = isUnlocked ? strain->CurrentLevelSettingsForLocation(place)
                                 : strain->NextLevelSettingsForLocation(place);
  const auto& values =
      isUnlocked ? strain->CurrentPropertyLevelSettings() : strain->NextPropertyLevelSettings();
  // What an event has dealt has its own number of seeds.
  const bool isOwnedHere = isUnlocked && !ForceMainGameStrainInfo;
  // If the level's limit is 3 but MaxSeedsAvailable() is 5, an unlocked strain reads 5 here, and 3
  // when the main game is forced.
  _currentLevelSeedLabel->SetText(isOwnedHere ? std::to_string(strain->MaxSeedsAvailable())
                                  : level     ? std::to_string(level->PlacementLimit)
                                              : "");
  _currentLevelProfitLabel->SetText(values ? StrainTexts::PerSecond(values->BaseBudValuePerSecond()) : "");
  // This is the growing time alone; PopupStrainDetails adds the walk between plants to its own
  // figure.
  _durationLabel->SetText(values ? FloatText(values->Duration) + 's' : "");
  _growBonusTooltipLabel->SetText(values ? StrainTexts::BudValueTooltip(values->Duration) : "");
}

}  // namespace Tovra
