#pragma once

#include <string>

#include "game/Core/BaseComponent.h"
#include "game/Setting/Forward.h"
#include "game/Setting/PlantTypes.h"
#include "game/Setting/RarityLevels.h"

// What shows a rarity on cards, deals and rewards.
// Of the kit for layouts: docs/layouts.md
namespace Tovra {

// "Rare", and "Sativa", in the player's language.
std::string RarityText(RarityLevels rarity);
std::string PlantTypeText(PlantTypes type);
// "Rare Sativa"
std::string RarityText(const StrainSetting& strain);

// Gives an image, a label and a sprite the colour of a rarity.
class RarityColorSetter final : public BaseComponent {
 public:
  void Refresh();

  void Fields(Engine::FieldList& f);

  RarityLevels Rarity = RarityLevels::Common;
  Engine::Ref<Engine::Image> image;
  Engine::Ref<Engine::SpriteRenderer> spriteRenderer;
  Engine::Ref<UILabel> label;
  float ColorAlpha = 1;
};

// A strain's rarity on a deal.
class StrainRarityWidget final : public BaseComponent {
 public:
  void SetData(Engine::Ptr<StrainSetting> strain) { _strainSetting = std::move(strain); }
  void Refresh();

  void Fields(Engine::FieldList& f);

 private:
  Engine::Ref<UILabel> _rarityText;
  Engine::Ref<Engine::Image> _rarityBackground, _itemBackground, _glow, _innerGlow, _splash;
  Engine::Ptr<StrainSetting> _strainSetting;
};

// A strain's rarity where its purchase is confirmed.
class StrainConfirmationRarityWidget final : public BaseComponent {
 public:
  void Show(Engine::Ptr<StrainSetting> strain);
  void Hide() { Show(nullptr); }
  void Refresh();

  void Fields(Engine::FieldList& f);

 private:
  Engine::Ref<UILabel> _rarityText;
  Engine::Ref<Engine::Image> _rarityBackground, _itemBackground, _glow, _innerGlow;
  Engine::Ptr<StrainSetting> _strainSetting;
};

}  // namespace Tovra
