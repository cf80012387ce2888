#pragma once

#include <string>
#include <vector>

#include "engine/Math/Color.h"
#include "engine/Scene/Component.h"
#include "game/Setting/Rewards/CrateSkinType.h"

namespace Tovra {

enum class RewardVisualStyle { Crate, Case, Vault, GoldenVault };
constexpr auto EnumNames(RewardVisualStyle) { return "Crate, Case, Vault, GoldenVault"; }

// How one kind of crate looks and sounds.
struct CrateSkin {
  bool IsManagerCrate() const { return Tovra::IsManagerCrate(SkinType); }

  void Fields(Engine::FieldList& f);

  CrateSkinType SkinType = CrateSkinType::Crate1;
  RewardVisualStyle VisualStyle = RewardVisualStyle::Crate;
  const Engine::Sprite* IconSprite = nullptr;
  const Engine::Sprite* LidSprite = nullptr;
  const Engine::Sprite* BodySprite = nullptr;
  const Engine::Sprite* BodyOpenSprite = nullptr;
  const Engine::Sprite* BackWallSprite = nullptr;
  Engine::Color HighlightColor;
  std::string SoundReveal;
  std::string SoundOpen;
  std::string SoundCard;
  std::vector<Engine::Ref<Engine::SceneObject>> CenterBoxPrefabs;
};

// The skins of all kinds of crate.
class CrateSkinsPrefab final : public Engine::Component {
 public:
  static Engine::Ref<CrateSkinsPrefab> Reference();
  // Both warn of a kind without a skin, and answer null.
  static const Engine::Sprite* IconOf(CrateSkinType type);
  const CrateSkin* GetSkinByType(CrateSkinType type) const;

  void Fields(Engine::FieldList& f);

  std::vector<CrateSkin> Skins;
};

}  // namespace Tovra
