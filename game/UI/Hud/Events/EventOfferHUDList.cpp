/*
 * Fills a row of HUD icons with the offers that run at the current event, and shows the way to the
 * crates at card-based events. On every refresh the list hands each icon an offer or null. The
 * icon remembers the offer it shows, which tells a new one from one whose timer merely needs an
 * update, and which a tap then opens.
 */
#include "game/UI/Hud/Events/EventOfferHUDList.h"

#include "engine/Core/Clock.h"
#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registrations.h"
#include "engine/Tweens/Tweens.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/Managers/Device/SoundManager.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Events/EventOfferManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/Event/EventOfferSetting.h"
#include "game/Setting/QuelmarTimespanExtensions.h"
#include "game/State/Event/EventOfferState.h"
#include "game/UI/Popup/StoreHere.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistrations<EventOfferHUDIcon, EventOfferHUDList, FreeEventCrateUIController>
    RegisteredEventOfferHUD;

}  // namespace

void EventOfferHUDIcon::Show(const Engine::Ptr<EventOfferState>& offer) {
  // An icon compares only with what it showed last itself, so an offer that moves up to another
  // icon makes its entrance again there.
  const bool isNew = offer && offer != _offer;
  // It comes when the player can see it come.
  const bool isShown = offer && !(isNew && Screens::IsAnyVisible());
  Object().SetActive(isShown);
  // An offer held back by an open popup is not remembered. It therefore still counts as new at a
  // later refresh, and gets its sprite, bounce and sound then. One that is out already stays while
  // popups are open.
  _offer = isShown ? offer : nullptr;
  if (!isShown) return;
  _timerLabel->SetText(Quelmar::QuelmarTimespanExtensions::ToDigitalString(
      Quelmar::Duration(static_cast<double>(offer->OfferTimeRemaining()))));
  if (!isNew) return;
  _icon->SetSprite(offer->OfferSetting()->HudIconSprite());
  Engine::TweenScale(Object(), 1, 0.5f).From(0.1f).WithEase(Engine::Ease::OutBounce);
  SoundManager::Play("featured-deal-appear");
}

void EventOfferHUDIcon::OnClicked() {
  if (_offer) Screens::Show("PopupEventOffer", {.Key = _offer->OfferId, .Source = "hud_slot_2"});
}

void EventOfferHUDIcon::Fields(Engine::FieldList& f) {
  f("Icon", _icon);
  f("TimerLabel", _timerLabel);
  f("OnClicked", &EventOfferHUDIcon::OnClicked);
}

void EventOfferHUDList::Started() {
  _showsFrom = Engine::Clock::Current().GameTime() + defaultSettings().DealHUDShowDelay;
  KeepFresh([this] { Refresh(); }, {TimeManager::Time, GameEvents::OnLocationChanged,
                                    EventOfferManager::OnOfferPurchased, EventOfferManager::OnOfferAssigned});
}

void EventOfferHUDList::Fields(Engine::FieldList& f) { f("Icons", _icons); }

void EventOfferHUDList::Refresh() {
  const auto& offers = EventOfferManager::GetActiveOffersForCurrentEvent();
  const bool isTime = Engine::Clock::Current().GameTime() >= _showsFrom;
  auto icon = _icons.begin();
  for (const auto& offer : offers) {
    // A barred offer uses up no icon: of A, B and C with B barred, A takes the first icon and C
    // the second. Offers beyond the last icon are passed over. Before the delay is over none is
    // placed, and the loop below empties the whole row.
    if (isTime && icon != _icons.end() && EventOfferManager::HasBusinessForOffers() &&
        EventOfferManager::MayShow(*offer))
      (*icon++)->Show(offer);
  }
  while (icon != _icons.end()) (*icon++)->Show(nullptr);
}

void FreeEventCrateUIController::Clicked() { Screens::Show(StoreHere(), {.Key = "Crates", .Source = "hud"}); }

void FreeEventCrateUIController::Started() {
  KeepFresh([this] { _root->SetActive(EventManager::CurrentKind().IsCardBased); },
            {GameEvents::OnLocationChanged});
}

void FreeEventCrateUIController::Fields(Engine::FieldList& f) {
  f("Root", _root);
  f("Clicked", &FreeEventCrateUIController::Clicked);
}

}  // namespace Tovra
