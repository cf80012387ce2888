#pragma once

#include <vector>

#include "engine/Math/Color.h"
#include "game/Core/BaseComponent.h"
#include "game/Setting/Forward.h"

namespace Tovra {

// One skill in its socket on the research board, with a star for each level. The details show another one.
class SkillTreeNode final : public BaseComponent {
 public:
  enum class State { Locked, Open, Max };

  struct SkillNodeArt {
    void Fields(Engine::FieldList& f);

    const Engine::Sprite* BackgroundSprite = nullptr;
    Engine::Color LineColor;
    Engine::Color IconColor;
  };

  // As of the last refresh.
  State CurrentState() const { return _state; }
  const SkillNodeArt& ArtOf(State state) const { return _art[static_cast<std::size_t>(state)]; }

  void Show(Engine::Ptr<SkillTreeSetting> skill);
  void Refresh();
  // For a new showing: what was new has been seen, and what was under way has come about.
  void Settle();

  void OnClicked();
  // The new level shows as the burst ends.
  void OnLevelUp();
  // It stays locked to the eye until OnUnlocked.
  void AwaitUnlocking() { _isAwaited = true; }
  void OnUnlocked();

  void Fields(Engine::FieldList& f);

  Engine::Ptr<SkillTreeSetting> SkillSetting;

 private:
  void RefreshBadge(SkillState* skill);
  void RefreshStars(int level);
  void PlaceStars(float share);
  void Celebrate(int level);

  std::vector<SkillNodeArt> _art;
  State _state = State::Locked;
  // Of the stars, while the new one has yet to come.
  int _forcedLevel = -1;
  bool _isAwaited = false;
  Engine::Ref<Engine::Image> _nodeBackground, _nodeIcon, _starPrefab;
  Engine::Ref<Engine::SceneObject> _skillStarRoot, _badgeRoot, _lock, _readyGlow, _upgradeParticle;
  std::vector<Engine::Ref<Engine::Image>> _stars;
};

}  // namespace Tovra
