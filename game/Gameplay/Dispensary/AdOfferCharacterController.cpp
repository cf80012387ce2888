/*
 * Brings a character on stage while an advertisement offer is active and opens the offer's popup
 * when it is tapped. The state machine goes round from None through Show and Idle to Finished and
 * back to None. Show creates the character and None destroys it, so there is one at a time. The
 * active offer is never stored but asked for anew at each use, since it may end at any moment.
 */
#include "game/Gameplay/Dispensary/AdOfferCharacterController.h"

#include "engine/Clips/Animator.h"
#include "engine/Interface/Image.h"
#include "engine/Routines/Waits.h"
#include "engine/Scene/Copy.h"
#include "engine/Scene/Registration.h"
#include "game/Ads/AdManager.h"
#include "game/Core/GameEvents.h"
#include "game/Input/TouchController.h"
#include "game/Managers/Store/AdOfferManager.h"
#include "game/Setting/Store/AdOfferSetting.h"
#include "game/UI/Popup/Screens.h"

namespace Tovra {

using namespace Engine;
using State = AdOfferCharacterController::AdOfferCharacterState;

const ComponentRegistration<AdOfferCharacterController> RegisteredAdOfferCharacterController;

namespace {

constexpr float LeavingSeconds = 5;

const Ptr<AdOfferSetting>& ActiveOffer() { return AdOfferManager::ActiveOffer(); }

}  // namespace

bool AdOfferCharacterController::IsBubbleActive() const { return _offerBubbleRoot->IsActiveInTree(); }

// Serves both as the entry to Idle and as the handler for a change of location. The check of the
// state keeps the latter from showing a bubble while the character is still arriving or already
// leaving.
void AdOfferCharacterController::Refresh() {
  const auto& offer = ActiveOffer();
  if (!offer || !_machine.IsIn(State::Idle)) return;
  _offerIcon->SetSprite(offer->IconSprite());
  _offerBubbleRoot->SetActive(true);
}

void AdOfferCharacterController::OnClick() {
  const auto& offer = ActiveOffer();
  // A touch that scrolled the floor and happened to end on the character does not count as a tap.
  if (offer && !TouchController::DidScrollLastTouch) Screens::Show("PopupAdOffer", {.Key = offer->Key});
}

void AdOfferCharacterController::Started() {
  using Self = AdOfferCharacterController;
  _machine.Initialize(*this)
      .Add(State::None, &Self::None_Enter, &Self::None_Update)
      .Add(State::Show, &Self::Show_Enter)
      .Add(State::Idle, &Self::Refresh, &Self::Idle_Update)
      .Add(State::Finished, &Self::Finished_Enter);
  // Its entry hides the bubble, so the scene starts without one however it was laid out.
  _machine.ChangeState(State::None);
  GameEvents::OnLocationChanged.Subscribe(*this, &Self::Refresh);
}

void AdOfferCharacterController::Fields(FieldList& f) {
  f("CharacterRoot", _characterRoot);
  f("AnimatedCharacterPrefab", _animatedCharacterPrefab);
  f("OfferBubbleRoot", _offerBubbleRoot);
  f("OfferIcon", _offerIcon);
  f("OnClick", &AdOfferCharacterController::OnClick);
}

void AdOfferCharacterController::None_Enter() {
  // There is none on the very first entry; later it is the character that has just left.
  if (_characterAnimator) _characterAnimator->Object().Destroy();
  _offerBubbleRoot->SetActive(false);
}

void AdOfferCharacterController::None_Update() {
  // The character waits until no screen covers the floor and a rewarded video is ready, so that
  // the offer can be taken up when it appears.
  if (ActiveOffer() && !Screens::IsAnyVisible() && AdManager::HasRewardedVideoAd())
    _machine.ChangeState(State::Show);
}

Routine<> AdOfferCharacterController::Show_Enter() {
  _characterAnimator = Instantiate(*_animatedCharacterPrefab, *_characterRoot);
  // This is the name of the animator's own state, reached when the entrance has played; only then
  // does the machine move on to its Idle and show the bubble.
  co_await Until([this] { return _characterAnimator->CurrentState() == "Idle"; });
  _machine.ChangeState(State::Idle);
}

void AdOfferCharacterController::Idle_Update() {
  // Covers every way in which an offer can end, since it looks only at whether one is still
  // active.
  if (!ActiveOffer()) _machine.ChangeState(State::Finished);
}

Routine<> AdOfferCharacterController::Finished_Enter() {
  // The bubble goes first, while the character still needs time to walk off.
  _offerBubbleRoot->SetActive(false);
  _characterAnimator->SetTrigger("Leave");
  // Gives the leaving animation its time, as None destroys the character on entry. A new offer
  // that comes up meanwhile has to wait, because only None looks for one.
  co_await Seconds(LeavingSeconds);
  _machine.ChangeState(State::None);
}

}  // namespace Tovra
