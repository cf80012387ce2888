#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "game/Core/BaseComponent.h"

namespace Tovra {

class GlidingFill;
class PlayerFace;

// What the player is asked before he loses a friend.
struct FriendRemoval {
  // What he has chosen.
  std::string Avatar;
  const Engine::Sprite* Place = nullptr;
  std::string Name;
  std::string PlayerId;
  // In percent.
  std::int64_t BonusNow = 0;
  std::int64_t BonusAfter = 0;
};

// A friend's postcard from the furthest town that he has opened.
class PopupSocialFriend final : public BaseComponent {
 public:
  void Refresh();
  void ShowProfile();
  void RemoveFriend();
  // Falls into its place, that many seconds from now.
  void Drop(float delay);

  void Started() override { Refresh(); }
  // Away from the view it hears of no change.
  void Enabled() override { Resized(); }
  void Resized() override;
  void Fields(Engine::FieldList& f);

  Engine::Ptr<FriendState> Friend;
  std::function<void(const FriendRemoval&)> OnRemoveFriendClicked;

 private:
  void ShowTown();

  Engine::Ref<Engine::FadeGroup> _card;
  Engine::Ref<PlayerFace> _avatarImage, _ownFace;
  Engine::Ref<Engine::Image> _placeImage, _flagImage, _pin;
  Engine::Ref<Engine::Label> _nameLabel, _townLabel, _boostLabel;
  Engine::Ref<GlidingFill> _progress;
  Engine::Ref<Engine::SceneObject> _pgIcon, _gcIcon;
};

}  // namespace Tovra
