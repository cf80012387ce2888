/*
 * Dresses images, sprites and labels in the colours, backgrounds and wording of a rarity. The two
 * strain widgets refresh alike: they write the rarity text, then get the visual of the strain's
 * rarity from VisualOf and take their own set of backgrounds and glow colours from it. Without a
 * strain Refresh changes nothing, and without a visual it changes only the text.
 */
#include "game/UI/Components/RarityWidgets.h"

#include "engine/Drawing/SpriteRenderer.h"
#include "engine/Scene/Registrations.h"
#include "game/Managers/Skins/RarityColors.h"
#include "game/Setting/Language.h"
#include "game/Setting/StrainSetting.h"
#include "game/Strain/StrainManager.h"
#include "game/UI/Components/OptionalParts.h"

using namespace Engine;
using namespace Tovra::OptionalParts;

namespace Tovra {
namespace {

const ComponentRegistrations<RarityColorSetter, StrainRarityWidget, StrainConfirmationRarityWidget>
    RegisteredRarityColorSetter;

// Gives null when there is no strain manager, so callers have to check before they read the
// visual.
const StrainVisualSO::StrainVisual* VisualOf(const StrainSetting& strain) {
  const auto manager = BaseComponent::strainManager();
  return manager ? manager->strainVisualSO.GetVisualForRarity(strain.Rarity) : nullptr;
}

}  // namespace

std::string RarityText(RarityLevels rarity) { return Language::Lookup(EnumName(rarity), EnumName(rarity)); }

// Only the rarity is looked up in the language; the plant type follows as its enum name, after a
// space.
std::string RarityText(const StrainSetting& strain) {
  return RarityText(strain.Rarity).append(" ").append(EnumName(strain.PlantType));
}

void RarityColorSetter::Refresh() {
  Color color = RarityColors::Lookup(Rarity);
  // The alpha of the looked-up colour is replaced, so ColorAlpha alone sets the opacity passed to
  // all three targets.
  color.A = ColorAlpha;
  SetColor(image, color);
  SetColor(spriteRenderer, color);
  if (label) label->SetColor(color);
}

void RarityColorSetter::Fields(FieldList& f) {
  f("rarity", Rarity);
  f("image", image);
  f("spriteRenderer", spriteRenderer);
  f("label", label);
  f("colorAlpha", ColorAlpha);
}

void StrainRarityWidget::Refresh() {
  if (!_strainSetting) return;
  SetText(_rarityText, RarityText(*_strainSetting));
  const auto* visual = VisualOf(*_strainSetting);
  if (!visual) return;
  SetSprite(_rarityBackground, visual->rarityLabelBackground);
  SetSprite(_itemBackground, visual->dailyDealItemBackground);
  SetColor(_glow, visual->dailyDealGlowColor);
  SetColor(_innerGlow, visual->dailyDealInnerGlowColor);
  SetColor(_splash, visual->dailyDealSplashColor);
}

void StrainRarityWidget::Fields(FieldList& f) {
  f("rarityText", _rarityText);
  f("rarityBackground", _rarityBackground);
  f("itemBackground", _itemBackground);
  f("glow", _glow);
  f("innerGlow", _innerGlow);
  f("splash", _splash);
}

void StrainConfirmationRarityWidget::Show(Ptr<StrainSetting> strain) {
  _strainSetting = std::move(strain);
  // A null strain hides the widget, and Refresh then returns at once, so the old content stays on
  // the hidden object until another strain is shown.
  Object().SetActive(static_cast<bool>(_strainSetting));
  Refresh();
}

void StrainConfirmationRarityWidget::Refresh() {
  if (!_strainSetting) return;
  SetText(_rarityText, RarityText(*_strainSetting));
  const auto* visual = VisualOf(*_strainSetting);
  if (!visual) return;
  SetSprite(_rarityBackground, visual->rarityLabelBackground);
  SetSprite(_itemBackground, visual->confirmationBackground);
  SetColor(_glow, visual->confirmationGlowColor);
  SetColor(_innerGlow, visual->confirmationInnerGlowColor);
}

void StrainConfirmationRarityWidget::Fields(FieldList& f) {
  f("rarityText", _rarityText);
  f("rarityBackground", _rarityBackground);
  f("itemBackground", _itemBackground);
  f("glow", _glow);
  f("innerGlow", _innerGlow);
}

}  // namespace Tovra
