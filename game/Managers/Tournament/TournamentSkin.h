#pragma once

#include <string>
#include <string_view>

#include "engine/Scene/Component.h"
#include "game/Core/BaseGameManager.h"
#include "game/Skins/SkinSlot.h"

namespace Tovra {

// The looks of one kind of tournament, and what its points are called.
class TournamentSkin final : public Engine::Component {
 public:
  std::string PointLabel(int count) const;
  // An operator's own may lack a picture.
  void TakeWhatIsMissing();

  void Fields(Engine::FieldList& f);

  const Engine::Sprite* BannerSprite = nullptr;
  const Engine::Sprite* HUDIcon = nullptr;
  const Engine::Sprite* PointIconSprite = nullptr;
  // Keys of labels.
  std::string PointLabelSingular;
  std::string PointLabelPlural;
};

// Some skins are templates in `content/layouts/Skins/` with the id that the configuration names. Any other
// comes from the server's catalogue, and a built-in one serves until then.
class TournamentSkinManager final : public BaseGameManager<TournamentSkinManager> {
 public:
  // None without an id.
  static Engine::Ref<TournamentSkin> GetSkin(std::string_view skinId);
  // Of the tournament whose rewards wait, or else of the one that is running.
  static Engine::Ref<TournamentSkin> CurrentSkin();

  void Started() override;

 private:
  static bool IsSkin(Engine::SceneObject& object);
  void DownloadWhatIsMissing();

  SkinSlot _slot{"", IsSkin};
};

}  // namespace Tovra
