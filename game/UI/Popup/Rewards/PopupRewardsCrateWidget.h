#pragma once

#include "engine/Scene/Component.h"
#include "game/UI/Popup/Rewards/PopupRewardsModel.h"

namespace Engine {
class ClipPlayer;
class ParticleSystem;
}  // namespace Engine

namespace Tovra {

// The one crate of a reveal, dressed as each that is opened in turn.
class PopupRewardsCrateWidget final : public Engine::Component {
 public:
  void Show(const PopupRewardsModel::Crate& crate);
  void ShowRemaining(int cards);

  Engine::ClipPlayer& Clips() const;

  void Fields(Engine::FieldList& f);

 private:
  Engine::Ref<Engine::Image> _back, _body, _lid, _open, _glow, _beams, _seam;
  Engine::Ref<Engine::ParticleSystem> _shards;
  Engine::Ref<Engine::Label> _name, _remaining;
  // Holds what the skin puts into the crate.
  Engine::Ref<Engine::SceneObject> _center;
  std::vector<Engine::Ref<Engine::SceneObject>> _centerObjects;
};

}  // namespace Tovra
