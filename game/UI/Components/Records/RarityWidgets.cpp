/*
 * Turns rarities and plant types into words in the player's language and gives widgets the
 * matching colours and pictures. Both strain widgets go the same way: the text comes from
 * RarityText, the graphics from VisualOf. StrainRarityWidget only stores its strain in SetData and
 * needs a Refresh afterwards, while StrainConfirmationRarityWidget::Show does both and hides the
 * object for null.
 */
#include "game/UI/Components/Records/RarityWidgets.h"

#include "engine/Drawing/SpriteRenderer.h"
#include "engine/Records/EnumNames.h"
#include "engine/Scene/Registrations.h"
#include "game/Managers/Strains/StrainManager.h"
#include "game/Setting/Language.h"
#include "game/Setting/StrainSetting.h"
#include "game/Skins/RarityColors.h"
#include "game/UI/Components/Arrangement/OptionalParts.h"
#include "game/Util/Strings.h"

using namespace Engine;
using namespace Tovra::OptionalParts;

namespace Tovra {
namespace {

const ComponentRegistrations<RarityColorSetter, StrainRarityWidget, StrainConfirmationRarityWidget>
    RegisteredRarityColorSetter;

// Null while there is no StrainManager; the widgets then write their text and leave the graphics
// alone.
const StrainVisualSO::StrainVisual* VisualOf(const StrainSetting& strain) {
  const auto manager = StrainManager::Instance();
  return manager ? manager->strainVisualSO.GetVisualForRarity(strain.Rarity) : nullptr;
}

}  // namespace

// The enumerator's name is both the key and the fallback, so renaming an enumerator also changes
// which translation is found.
std::string RarityText(RarityLevels rarity) {
  return Language::Lookup(Engine::EnumName(rarity), Engine::EnumName(rarity));
}

std::string PlantTypeText(PlantTypes type) {
  return Language::Lookup(Engine::EnumName(type), Engine::EnumName(type));
}

// The pattern is itself translated, so a language can turn the words round: "{1} {0}" makes
// "Sativa Rare" of Rare and Sativa.
std::string RarityText(const StrainSetting& strain) {
  return Strings::Format(Language::Lookup("strain-kind", "{0} {1}"),
                         {RarityText(strain.Rarity), PlantTypeText(strain.PlantType)});
}

void RarityColorSetter::Refresh() {
  Color color = RarityColors::Lookup(Rarity);
  // Replaces the alpha of the looked-up colour, so ColorAlpha alone sets how opaque the parts are.
  color.A = ColorAlpha;
  SetColor(image, color);
  SetColor(spriteRenderer, color);
  if (label) label->SetColor(color);
}

void RarityColorSetter::Fields(FieldList& f) {
  using enum FieldOption;
  f("rarity", Rarity);
  f("image", image, MayBeAbsent);
  f("spriteRenderer", spriteRenderer, MayBeAbsent);
  f("label", label, MayBeAbsent);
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
  using enum FieldOption;
  f("rarityText", _rarityText, MayBeAbsent);
  f("rarityBackground", _rarityBackground, MayBeAbsent);
  f("itemBackground", _itemBackground, MayBeAbsent);
  f("glow", _glow, MayBeAbsent);
  f("innerGlow", _innerGlow, MayBeAbsent);
  f("splash", _splash, MayBeAbsent);
}

// For null the object goes dark and Refresh returns at once, so the old text stays in the hidden
// widget.
void StrainConfirmationRarityWidget::Show(Ptr<StrainSetting> strain) {
  _strainSetting = std::move(strain);
  Object().SetActive(static_cast<bool>(_strainSetting));
  Refresh();
}

void StrainConfirmationRarityWidget::Refresh() {
  if (!_strainSetting) return;
  SetText(_rarityText, RarityText(*_strainSetting));
  const auto* visual = VisualOf(*_strainSetting);
  if (!visual) return;
  // The label's background is the one that deals use; the other graphics are the visual's
  // confirmation set.
  SetSprite(_rarityBackground, visual->rarityLabelBackground);
  SetSprite(_itemBackground, visual->confirmationBackground);
  SetColor(_glow, visual->confirmationGlowColor);
  SetColor(_innerGlow, visual->confirmationInnerGlowColor);
}

void StrainConfirmationRarityWidget::Fields(FieldList& f) {
  using enum FieldOption;
  f("rarityText", _rarityText, MayBeAbsent);
  f("rarityBackground", _rarityBackground, MayBeAbsent);
  f("itemBackground", _itemBackground, MayBeAbsent);
  f("glow", _glow, MayBeAbsent);
  f("innerGlow", _innerGlow, MayBeAbsent);
}

}  // namespace Tovra
