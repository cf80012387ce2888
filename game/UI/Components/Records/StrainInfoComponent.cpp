/*
 * Fills a strain's card from its StrainSetting and the player's StrainState. RefreshStrain finds
 * the state once and passes it to the Refresh methods, each of which handles one group of parts.
 * AlwaysDisplayMainGameInfo runs through them: with it, the state, card counts, level and
 * placement limit are asked for at the first location, so a card of the main game can be shown
 * during an event. Parts that the layout leaves out are skipped.
 */
#include "game/UI/Components/Records/StrainInfoComponent.h"

#include "engine/Clips/ClipPlayer.h"
#include "engine/Core/NumberText.h"
#include "engine/Interface/Image.h"
#include "engine/Scene/Registration.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Strains/StrainManager.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/Language.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/LocationIds.h"
#include "game/Setting/StrainLevelSettings.h"
#include "game/Setting/StrainPropertySetting.h"
#include "game/Setting/StrainSetting.h"
#include "game/Skins/AssetManager.h"
#include "game/Skins/RarityColors.h"
#include "game/State/Cards/HasCardsHere.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/UI/Components/Arrangement/OptionalParts.h"
#include "game/UI/Components/Arrangement/TransformToggle.h"
#include "game/UI/Components/Motion/Motions.h"
#include "game/UI/Components/Records/RarityWidgets.h"
#include "game/Util/ColorHelper.h"
#include "game/Util/EngineExtensions.h"
#include "game/Util/Strings.h"

using namespace Engine;
using namespace Tovra::OptionalParts;

namespace Tovra {
namespace {

const ComponentRegistration<StrainInfoComponent> RegisteredStrainInfoComponent;

// None where it cannot be said.
std::optional<std::string> HowToDiscover(const StrainSetting& strain) {
  // Strains of an event skip the question of location. For the others, a location that is still
  // locked, or has no state yet, is named as the thing to unlock first.
  if (!strain.IsEventStrain()) {
    const auto location = strain.LocationSetting();
    if (!location) return std::nullopt;
    const auto& state = BaseComponent::gameState()->FindLocationState(location->LocationId);
    if (!state || !state->IsUnlocked)
      return Strings::Format(Language::Lookup("unlock-in", "Unlock in\n{0}"), {location->Name});
  }
  if (strain.RequiredUnlocked())
    return Language::Lookup("open-crates-to-discover-on", "Continue Playing To Discover");
  return Language::Lookup("open-crates-to-discover", "Open <color=green>Crates</color>\nTo Discover");
}

}  // namespace

// Used for both looks of the progress bar. The sprites are bound late, when RefreshProgress shows
// one of the looks.
void StrainInfoComponent::UpgradeStateSettings::Fields(FieldList& f) {
  f("progressBarBackground", ProgressBarBackground);
  f("progressBarFill", ProgressBarFill);
  f("arrow", Arrow);
}

// Does nothing without a strain, whereas a direct call of RefreshStrain logs an error.
void StrainInfoComponent::Refresh() {
  if (strainSetting) RefreshStrain();
}

void StrainInfoComponent::RefreshStrain() {
  if (!strainSetting) {
    return Quelmar::Dev::LogError("StrainInfoComponent::Refresh called with null StrainSetting");
  }
  // The state is created where it is missing. The place given here has to match the one in
  // RefreshProgress, or the card would mix the records of two places.
  const Ptr<StrainState> state = gameState()->FindOrCreateStrainState(
      strainSetting->Key, AlwaysDisplayMainGameInfo ? FirstLocationId : std::string_view());
  if (!state) return Quelmar::Dev::LogError("Failed to create strain state for: " + strainSetting->Key);

  SetName(std::string(strainSetting->Name));
  RefreshPlantType(*state);
  RefreshLock(*state);
  RefreshPictures(*state);
  RefreshRarity();
  RefreshFrames();
  RefreshProgress(*state);
  RefreshValues(*state);
  RefreshUpgradeLook(*state);
}

// An empty name leaves the label's text alone.
void StrainInfoComponent::SetName(std::string_view name) {
  if (!name.empty()) SetText(_nameLabel, name);
}

// The image lists carry no MayBeAbsent; an empty list simply gives its loop nothing to do.
void StrainInfoComponent::Fields(FieldList& f) {
  using enum FieldOption;
  f("showLockedInGreyscale", ShowLockedInGreyscale);
  f("alwaysDisplayMainGameInfo", AlwaysDisplayMainGameInfo);
  f("nameLabel", _nameLabel, MayBeAbsent);
  f("levelLabel", _levelLabel, MayBeAbsent);
  f("lockedDescription", _lockedDescription, MayBeAbsent);
  f("seedCountLabel", _seedCountLabel, MayBeAbsent);
  f("placementLimitLabel", _placementLimitLabel, MayBeAbsent);
  f("profitMultiplierLabel", _profitMultiplierLabel, MayBeAbsent);
  f("eventStrainMultiplierLabel", _eventStrainMultiplierLabel, MayBeAbsent);
  f("strainType", _strainType, MayBeAbsent);
  f("strainTypeTop", _strainTypeTop, MayBeAbsent);
  f("unlockedRoot", _unlockedRoot, MayBeAbsent);
  f("lockedRoot", _lockedRoot, MayBeAbsent);
  f("eventStrainRoot", _eventStrainRoot, MayBeAbsent);
  f("iconImages", _iconImages);
  f("plantTypeImage", _plantTypeImage, MayBeAbsent);
  f("budImage", _budImage, MayBeAbsent);
  f("potTypeImage", _potTypeImage, MayBeAbsent);
  f("infoIcon", _infoIcon, MayBeAbsent);
  f("rarityRoot", _rarityRoot, MayBeAbsent);
  f("rarityText", _rarityText, MayBeAbsent);
  f("glowToggle", _glowToggle, MayBeAbsent);
  f("backgroundToggle", _backgroundToggle, MayBeAbsent);
  f("bannerToggle", _bannerToggle, MayBeAbsent);
  f("cardFrameBorders", _cardFrameBorders);
  f("cardFrameBackgrounds", _cardFrameBackgrounds);
  f("rarityColorImages", _rarityColorImages);
  f("rarityFillColorImages", _rarityFillColorImages);
  f("bgFrame", _bgFrame, MayBeAbsent);
  f("rarityFrame", _rarityFrame, MayBeAbsent);
  f("rarityLabelBackground", _rarityLabelBackground, MayBeAbsent);
  f("rarityInnerGlow", _rarityInnerGlow, MayBeAbsent);
  f("rarityBackground", _rarityBackground, MayBeAbsent);
  f("commonFrame", _commonFrame);
  f("rareFrame", _rareFrame);
  f("epicFrame", _epicFrame);
  f("legendaryFrame", _legendaryFrame);
  f("progressBarBackgroundImage", _progressBarBackgroundImage, MayBeAbsent);
  f("progressBarFillImage", _progressBarFillImage, MayBeAbsent);
  f("arrowImage", _arrowImage, MayBeAbsent);
  f("progressBarValueLabel", _progressBarValueLabel, MayBeAbsent);
  f("upgradeAvailableSettings", _upgradeAvailableSettings);
  f("upgradeNotAvailableSettings", _upgradeNotAvailableSettings);
  f("upgradeAvailableAnimation", _upgradeAvailableAnimation, MayBeAbsent);
  f("shineRoot", _shineRoot, MayBeAbsent);
  f("normalRays", _normalRays, MayBeAbsent);
  f("raySpinSpeed", _raySpinSpeed, MayBeAbsent);
  f("raySpinRotationSpeed", _raySpinRotationSpeed);
}

void StrainInfoComponent::RefreshPlantType(const StrainState& state) {
  const std::string type = PlantTypeText(strainSetting->PlantType);
  // At an event that makes concentrates, the upper type label and a pheno icon show whether or not
  // the strain is unlocked. Elsewhere a locked strain shows the lower label and an unlocked one
  // the info icon.
  const bool showsPheno = EventManager::CurrentKind().MakesConcentrates;
  SetText(_strainType, type);
  SetText(_strainTypeTop, type);
  SetActive(_strainType, !showsPheno && !state.IsUnlocked());
  SetActive(_strainTypeTop, showsPheno);
  SetActive(_infoIcon, showsPheno || state.IsUnlocked());
  // The file name is built from the enumerator in lower case, so Sativa gives "pheno_sativa".
  SetSprite(_infoIcon,
            AssetManager::FindSprite(
                showsPheno ? "pheno_" + Strings::ToLower(EnumName(strainSetting->PlantType)) : "Icon-Info"));
}

void StrainInfoComponent::RefreshLock(const StrainState& state) {
  // The roots are switched only as a pair; a layout with just one of them keeps it as it is.
  if (_unlockedRoot && _lockedRoot) {
    _unlockedRoot->SetActive(state.IsUnlocked());
    _lockedRoot->SetActive(!state.IsUnlocked());
  }
  if (!_lockedDescription) return;
  // An unlocked strain gets an empty text, which clears the label. No value at all, from a strain
  // without a location, leaves the label as it was.
  const auto description = state.IsUnlocked() ? std::string() : HowToDiscover(*strainSetting);
  if (description) _lockedDescription->SetText(*description);
}

// Only the plant and the pot turn grey; the pictures of the plant type and the bud keep their
// colours. The greyscale is also switched off explicitly, so a card that is reused for an unlocked
// strain loses it.
void StrainInfoComponent::RefreshPictures(const StrainState& state) {
  const bool isGrey = ShowLockedInGreyscale && !state.IsUnlocked();
  const auto show = [isGrey](const Image& image, const Sprite* sprite) {
    if (!image) return;
    image->SetSprite(sprite);
    image->SetGreyscale(isGrey);
  };
  for (const Image& image : _iconImages) show(image, strainSetting->PlantImageSprite());
  show(_potTypeImage, strainSetting->PotSprite());
  SetSprite(_plantTypeImage, strainSetting->PlantTypeSprite());
  SetSprite(_budImage, strainSetting->BudSprite());
}

void StrainInfoComponent::RefreshRarity() {
  const RarityLevels rarity = strainSetting->Rarity;
  SetActive(_rarityRoot, true);
  if (_rarityText) {
    _rarityText->SetText(RarityText(*strainSetting));
    // On a banner or a plate, that carries the colour.
    _rarityText->SetColor(_bannerToggle || _rarityLabelBackground ? Color() : RarityColors::Lookup(rarity));
  }
  // The toggles choose a child by the enumerator's name, so their children must be named after the
  // rarities.
  for (const Ref<TransformToggle>& toggle : {_glowToggle, _backgroundToggle, _bannerToggle}) {
    if (toggle) toggle->Show(EnumName(rarity));
  }
  const auto* visual = StrainManager::Instance()
                           ? StrainManager::Instance()->strainVisualSO.GetVisualForRarity(rarity)
                           : nullptr;
  // Without a StrainManager or a visual, the text and toggles above are already right and only the
  // plate, glow and background keep their old look.
  if (!visual) return;
  SetSprite(_rarityLabelBackground, visual->rarityLabelBackground);
  SetColor(_rarityInnerGlow, visual->dailyDealInnerGlowColor);
  SetSprite(_rarityBackground, visual->dailyDealItemBackground);
}

void StrainInfoComponent::RefreshFrames() {
  const RarityLevels rarity = strainSetting->Rarity;
  // Indexed by the rarity's number, so the order must be that of the enum. A rarity beyond the
  // four changes no frame.
  const std::array frames{_commonFrame, _rareFrame, _epicFrame, _legendaryFrame};
  if (const auto index = static_cast<std::size_t>(rarity); _bgFrame && index < frames.size()) {
    // A frame that is not assigned leaves the background's sprite, and the rarity frame then
    // copies whatever sprite the background has. Without a background the rarity frame gets none
    // from here.
    if (frames[index]) _bgFrame->SetSprite(AssetManager::LateBindSprite(frames[index]));
    SetSprite(_rarityFrame, _bgFrame->sprite());
  }

  const Ref<RarityColorsPrefab> colors = RarityColorsPrefab::Reference();
  // From here on everything needs the colours; without them the tints and the card backs stay
  // unchanged.
  if (!colors) return;
  const Color color = colors->GetRarityColor(rarity);
  const Color fill = colors->GetRarityFillColor(rarity);
  SetColor(_rarityFrame, ColorHelper::Lighten(color, 0.4f));
  for (const Image& image : _rarityColorImages) SetColor(image, color);
  for (const Image& image : _rarityFillColorImages) SetColor(image, fill);
  // Border and back start from the same fill colour, one made darker and the other lighter, so
  // they keep matching when the fill changes.
  for (const Image& image : _cardFrameBorders) {
    SetColor(image, ColorHelper::Darken(fill, colors->CardBorderDarkenAmount));
  }
  for (const Image& image : _cardFrameBackgrounds) {
    // A strain of the main game also gets the event's back while the player is at an event.
    const bool isOfEvent = strainSetting->IsEventStrain() || EventManager::IsCurrentLocationEvent();
    SetSprite(image, AssetManager::FindSprite(isOfEvent ? "Card-Back-Event" : "White-Frame"));
    SetColor(image, ColorHelper::Lighten(fill, colors->CardBackgroundLightenAmount));
  }
}

void StrainInfoComponent::RefreshProgress(const StrainState& state) {
  // The cards are counted where the record comes from.
  const std::string_view place = AlwaysDisplayMainGameInfo ? FirstLocationId : std::string_view();
  // A locked strain never counts as being at the top, even where no next level is found.
  const bool isAtTop = state.IsUnlocked() && !state.NextLevelSettingsForLocation(place);
  const UpgradeStateSettings& look =
      state.HasCardsForLevelUp(place) ? _upgradeAvailableSettings : _upgradeNotAvailableSettings;
  SetSprite(_progressBarBackgroundImage, AssetManager::LateBindSprite(look.ProgressBarBackground));
  SetSprite(_arrowImage, AssetManager::LateBindSprite(look.Arrow));
  if (_progressBarFillImage) {
    const float share = isAtTop ? 1 : state.CardProgressTowardsUpgradeSubstracting(0, place);
    // With nothing collected the fill loses its sprite as well as its amount.
    _progressBarFillImage->SetSprite(share > 0 ? AssetManager::LateBindSprite(look.ProgressBarFill)
                                               : nullptr);
    _progressBarFillImage->SetFillAmount(share);
  }
  // What an event has dealt gets no cards.
  const bool getsCards = AlwaysDisplayMainGameInfo || HasCardsHere();
  if (_progressBarBackgroundImage) _progressBarBackgroundImage->Object().SetActive(getsCards);
  // The lack of cards is tested first, so a strain that gets none shows an empty text even at its
  // top level. Otherwise it reads "Max", or for example "3 / 10".
  SetText(_progressBarValueLabel, !getsCards ? std::string()
                                  : isAtTop  ? Language::Lookup("max", "Max")
                                             : std::to_string(state.CardCount(place)) + " / " +
                                                  std::to_string(state.CardsRequiredForNextLevel(place)));
  SetText(_levelLabel, std::to_string(state.Level));
}

void StrainInfoComponent::RefreshValues(const StrainState& state) {
  SetText(_seedCountLabel, "x" + std::to_string(strainSetting->RenoSeedCount));
  // Who stands at an event may look at a card of the main game, whose seeds are others.
  const auto& level = AlwaysDisplayMainGameInfo ? state.CurrentLevelSettingsForLocation(FirstLocationId)
                                                : state.CurrentLevelSettings();
  // A locked strain, or one without level settings, leaves the label as it was.
  if (_placementLimitLabel && state.IsUnlocked() && level) {
    // Limit and count must come from the same place: both from the main game or both from where
    // the player is.
    const int maximum = AlwaysDisplayMainGameInfo ? level->PlacementLimit : state.MaxSeedsAvailable();
    const int left = maximum - (AlwaysDisplayMainGameInfo ? state.PlacementCountInMainGame()
                                                          : state.CurrentPlacementCount());
    // With a maximum of 10 and 4 placed it reads "6/10". With 10 placed it reads "0/10" in red,
    // and 12 placed reads the same, since a negative rest is raised to zero.
    const std::string text = std::to_string(std::max(left, 0)) + "/" + std::to_string(maximum);
    _placementLimitLabel->SetText(left < 1 ? "<color=\"red\">" + text + "</color>" : text);
  }
  if (_profitMultiplierLabel) {
    const auto& properties = state.CurrentPropertyLevelSettings();
    // Without property settings the label is cleared, so no value of an earlier strain stays
    // behind.
    _profitMultiplierLabel->SetText(properties ? EngineExtensions::Readable(properties->BaseBudValue()) : "");
  }
  const bool isEventStrain = strainSetting->IsEventStrain();
  // The root needs a bonus above zero, while the label below is written for any event strain.
  SetActive(_eventStrainRoot, isEventStrain && strainSetting->BonusProfitMultiplier > 0);
  if (isEventStrain && _eventStrainMultiplierLabel) {
    _eventStrainMultiplierLabel->SetText(
        Strings::Format(Language::Lookup("event-strain-multilier", "<size=150%>{0}x</size><br>Bud Value"),
                        {FloatText(strainSetting->BonusProfitMultiplier)}));
  }
}

// All of this hangs on the animation: a layout without one gets no change to its shine or rays
// either.
void StrainInfoComponent::RefreshUpgradeLook(const StrainState& state) {
  if (!_upgradeAvailableAnimation) return;
  // The share has to be exactly 1, so a bar at 0.99 is not ready, and the level-up must be
  // affordable as well.
  const bool isReady = state.CardProgressTowardsUpgrade() == 1 && state.CanAffordLevelUp();
  SetActive(_shineRoot, isReady);
  SetActive(_normalRays, !isReady);
  // The spin speed is set on each refresh, but the rays turn only while the strain is ready.
  if (_raySpinSpeed) {
    _raySpinSpeed->Speed = _raySpinRotationSpeed;
    _raySpinSpeed->SetEnabled(isReady);
  }
  ClipPlayer& animation = *_upgradeAvailableAnimation;
  // Rewinds before the animation is disabled below, so the card rests in its first pose. One that
  // is already off is not sampled again.
  if (!isReady && animation.IsEnabled()) animation.Sample(0);
  animation.SetEnabled(isReady);
  // Enabled first, then played; a clip that is already running goes on without a restart.
  if (isReady && !animation.IsPlaying()) animation.Play();
}

}  // namespace Tovra
