/*
 * Declares the popup that asks, waits and reports while a friend is being removed. Refresh has to
 * come before OnRemoveClicked, which sends the id stored there.
 */
#pragma once

#include <optional>
#include <string>

#include "engine/Core/Listeners.h"
#include "game/Core/BaseComponent.h"

namespace Tovra {

class PlayerFace;
struct FriendRemoval;

// Asks before a friend is removed, within the friends' screen.
class RemoveFriendConfirmationPopup final : public BaseComponent {
 public:
  void Refresh(const FriendRemoval& removal);
  void OnRemoveClicked();
  void OnCancelClicked();

  void Fields(Engine::FieldList& f);

 private:
  void ShowWaiting(bool isWaiting);
  void OnAnswer(bool wasRemoved);

  std::string _friendUserId;
  std::string _name;
  // Held from the click until the answer or a cancel; letting go of it ends the listening.
  Engine::Subscription _answer;
  Engine::Ref<PlayerFace> _avatar, _leavingAvatar;
  Engine::Ref<Engine::Image> _place, _leavingPlace;
  Engine::Ref<Engine::Label> _friendName, _profitBefore, _profitAftert;
  Engine::Ref<Engine::SceneObject> _friendInfoSection, _loadingSections;
};

}  // namespace Tovra
