#pragma once

#include <string>
#include <string_view>

#include "engine/Scene/Component.h"

namespace Tovra {

// The looks of one kind of tournament, and what its points are called.
class TournamentSkin final : public Engine::Component {
 public:
  std::string PointLabel(int count) const;

  void Fields(Engine::FieldList& f);

  const Engine::Sprite* BannerSprite = nullptr;
  const Engine::Sprite* HUDIcon = nullptr;
  const Engine::Sprite* PointIconSprite = nullptr;
  // Keys of labels.
  std::string PointLabelSingular;
  std::string PointLabelPlural;
};

// Each skin is a template in `content/layouts/Skins/` with the id that the configuration names.
namespace TournamentSkinManager {

// None for an id without a skin.
Engine::Ref<TournamentSkin> GetSkin(std::string_view skinId);
// Of the tournament whose rewards wait, or else of the one that is running.
Engine::Ref<TournamentSkin> CurrentSkin();

}  // namespace TournamentSkinManager
}  // namespace Tovra
