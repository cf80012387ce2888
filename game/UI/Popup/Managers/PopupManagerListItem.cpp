/*
 * Draws one manager's card on the hiring screen and passes its taps on. Refresh draws the whole
 * card, and Step then compares the state, room, rates and seconds last drawn with the present ones
 * and redraws what differs. The _shown fields are that memory, and ShowState and ShowGain bring it
 * up to date as they draw. Hiring goes to PopupManagers::Choose, by way of Buy if the manager has
 * to be paid for in cash. Manager must be set before any of this runs.
 */
#include "game/UI/Popup/Managers/PopupManagerListItem.h"

#include <cmath>

#include "engine/Interface/Button.h"
#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "engine/Scene/Search.h"
#include "game/Economy/Prospect.h"
#include "game/Economy/Purchases/ManagerHiring.h"
#include "game/Gameplay/Rooms/RoomGuide.h"
#include "game/Managers/Device/SoundManager.h"
#include "game/Managers/Events/EventManager.h"
#include "game/State/Cards/ManagerBoostQuery.h"
#include "game/State/Cards/ManagerLocationState.h"
#include "game/State/Cards/ManagerState.h"
#include "game/State/Locations/CountryState.h"
#include "game/UI/Components/Arrangement/TransformToggle.h"
#include "game/UI/Components/ChangeWatch.h"
#include "game/UI/Components/Records/ManagerInfoComponent.h"
#include "game/UI/Components/Text/GainText.h"
#include "game/UI/Components/Text/PriceColor.h"
#include "game/UI/Popup/Managers/ManagerTexts.h"
#include "game/UI/Popup/Managers/PopupManagerDetails.h"
#include "game/UI/Popup/Managers/PopupManagers.h"
#include "game/UI/Popup/Managers/ShiftPurchases.h"
#include "game/UI/Popup/Shortfall.h"
#include "game/UI/Popup/StoreHere.h"
#include "game/Util/NumberFormat.h"

namespace Tovra {
namespace {

using namespace Engine;

const ComponentRegistration<PopupManagerListItem> RegisteredPopupManagerListItem;

// In the order of the states.
constexpr std::string_view StateNames[] = {"Purchase", "Locked", "Active", "ReUse", "Inactive", "Cooldown"};
constexpr Color Silhouette{0.15f, 0.28f, 0.27f, 1};

// Hands the manager to the screen if no cash is needed or there is enough of it. Otherwise it
// offers the missing cash and names itself as the follow-up, so that sale and price are looked at
// again by then.
void Buy(const Ptr<ManagerLocationState>& manager) {
  PopupManagers& screen = *PopupManagers::Instance();
  // Worked out anew on each attempt, as the row's _cashPrice dates from its last Refresh.
  const double price = ManagerHiring::CashPrice(*manager);
  if (!ManagerHiring::IsForSale(*manager) || screen.countryState()->HasCash(price))
    return screen.Choose(manager);
  Shortfall::Offer(screen.Showing(), Shortfall::Currency::Cash, price, [manager] { Buy(manager); });
}

}  // namespace

void PopupManagerListItem::Refresh() {
  _managerInfo->managerSetting = Manager->Setting();
  _managerInfo->managerLocationState = Manager;
  _managerInfo->Refresh();
  // Kept so that Step can compare it with the cash without deriving it again.
  _cashPrice = ManagerHiring::CashPrice(*Manager);
  _managerCostLabel->SetText(NumberFormat::LetterSuffix(_cashPrice, 1));
  ShowState(CurrentState());
  // Fills in what ShowState leaves open: whether the price is affordable, or what skipping the
  // cooldown costs.
  Step();
}

// Redraws the whole state only if the state or the room has changed. The cheaper parts follow on
// their own: the gain with the rates, the price colour with the cash, the skip price with the
// seconds.
void PopupManagerListItem::Step() {
  // A row lets go of its manager just after the shift.
  if (const State state = CurrentState(); state != _shownState || RoomNumber() != _shownRoom)
    ShowState(state);
  // ShowState has already called ShowGain, which stores the rates, so a fresh redraw is not
  // followed by a second one here.
  if (_shownRates != Follow::Rates()) ShowGain();
  if (_shownState == State::Purchase) {
    const bool canAfford = countryState()->HasCash(_cashPrice);
    _canAffordManagerPurchase->SetActive(canAfford);
    _cannotAffordManagerPurchase->SetActive(!canAfford);
    _managerCostLabel->SetColor(PriceColor(canAfford));
  } else if (_shownState == State::Cooldown) {
    // Rounded up, so 12.3 seconds count as 13 and the skip price is worked out once for each whole
    // second, not at each step.
    const double seconds = std::ceil(Manager->CooldownTimeLeft());
    // The exchange stores the new count and returns the old one. ShowState puts -1 there, which
    // matches no time left, so the first step after it writes the price.
    if (std::exchange(_shownSeconds, seconds) != seconds)
      _cooldownSkipCost->SetText(std::to_string(ShiftPurchases::SkipPrice(*Manager)));
  }
}

void PopupManagerListItem::Assign() {
  // A manager for sale takes the way through the cash check, while one already owned goes straight
  // to the screen.
  ManagerHiring::IsForSale(*Manager) ? Purchase() : PopupManagers::Instance()->Choose(Manager);
}

void PopupManagerListItem::Purchase() { Buy(Manager); }

void PopupManagerListItem::SkipCooldown() {
  // The cooldown may have run out since the button was drawn, and then there is nothing to pay
  // for.
  if (!Manager->IsCooldownActive()) return;
  GemPurchase purchase = ShiftPurchases::Skip(*Manager, PopupManagers::Instance()->Post());
  // The rest can also end while the question is open, so the offer carries its own test of whether
  // it still holds.
  purchase.IsStillOnOffer = [manager = Manager] { return manager->IsCooldownActive(); };
  // Both lambdas hold the manager itself and not the row, which may show another manager by the
  // time of the answer.
  ConfirmPurchase::Ask(PopupManagers::Instance()->Showing(), std::move(purchase), [manager = Manager] {
    SoundManager::Play("Skip-Cooldown");
    manager->ResetCooldown();
  });
}

void PopupManagerListItem::SeeManagerPopup() {
  if (const auto details = PopupManagerDetails::Instance()) details->ShowManagerDetails(Manager->Setting());
}

void PopupManagerListItem::ShowStoreManagerCrates() {
  Screens::Show(StoreHere(), {.Key = EventManager::IsCurrentLocationEvent() ? "ManagerCrates" : "Crates"});
}

void PopupManagerListItem::Fields(FieldList& f) {
  f("ManagerInfo", _managerInfo);
  f("FrameButton", _frameButton);
  f("ActiveInactiveToggle", _activeInactiveToggle);
  f("ManagerCostLabel", _managerCostLabel);
  f("CooldownSkipCost", _cooldownSkipCost);
  f("ManagerAssignedRoomRoot", _managerAssignedRoomRoot);
  f("ManagerAssignedRoomLabel", _managerAssignedRoomLabel);
  f("ManagerLockedIcon", _managerLockedIcon);
  f("NewlyUnlockedRoot", _newlyUnlockedRoot);
  f("WorksHereRoot", _worksHereRoot);
  f("MoveRoot", _moveRoot);
  f("CanAffordManagerPurchase", _canAffordManagerPurchase);
  f("CannotAffordManagerPurchase", _cannotAffordManagerPurchase);
  f("GainRoot", _gainRoot);
  f("GainLabel", _gainLabel);
  f("HeldUpRoot", _heldUpRoot);
  f("SlowRoomIcon", _slowRoomIcon);
  f("Assign", &PopupManagerListItem::Assign);
  f("Purchase", &PopupManagerListItem::Purchase);
  f("SkipCooldown", &PopupManagerListItem::SkipCooldown);
  // The screen asks for the gems, once it knows that the room is free.
  f("UpdateReuseStep", &PopupManagerListItem::Assign);
  f("SeeManagerPopup", &PopupManagerListItem::SeeManagerPopup);
  f("ShowStoreManagerCrates", &PopupManagerListItem::ShowStoreManagerCrates);
}

// The first match wins, so the order matters. A manager for sale is Purchase whether unlocked or
// not, and a running shift comes before reuse and rest. What is left over is Inactive.
PopupManagerListItem::State PopupManagerListItem::CurrentState() const {
  if (ManagerHiring::IsForSale(*Manager)) return State::Purchase;
  if (!Manager->IsUnlocked()) return State::Locked;
  if (Manager->IsBoostActive()) return State::Active;
  if (ManagerHiring::IsReused(*Manager)) return State::ReUse;
  return ManagerHiring::IsResting(*Manager) ? State::Cooldown : State::Inactive;
}

// Step compares this number with the one last drawn, which reveals a change of room even if the
// state stays the same.
int PopupManagerListItem::RoomNumber() const {
  return ManagerBoostQuery::GetRoomNumberForGrowManager(*locationState(), Manager->ManagerId,
                                                        Manager->Role());
}

void PopupManagerListItem::ShowFace() {
  const bool isUnlocked = Manager->IsUnlocked();
  // Both cases set a colour, because the row may have shown a manager of the other kind before.
  _managerInfo->Icon->SetColor(isUnlocked ? Color() : Silhouette);
  _managerLockedIcon->SetActive(!isUnlocked);
  const auto& card = Manager->managerState();
  // Marks an unlocked manager whose card has not been activated yet. In an event, or without a
  // card, the mark stays off.
  _newlyUnlockedRoot->SetActive(isUnlocked && !EventManager::IsCurrentLocationEvent() && card &&
                                card->ActivatedCount < 1);
}

// Redraws all that depends on the state and records it as shown, so that Step has something to
// compare with.
void PopupManagerListItem::ShowState(State state) {
  _shownState = state;
  _shownRoom = RoomNumber();
  _shownSeconds = -1;
  if (state == State::Inactive) Manager->managerReuseLogic().ForgetLapsedStep();
  ShowFace();
  // The state is the index into StateNames, so both must keep the same order: ReUse is 3 and picks
  // the fourth name.
  _activeInactiveToggle->Show(StateNames[static_cast<std::size_t>(state)]);

  // A manager not yet owned has no room to name. The empty text then also hides the label's root.
  const bool isOwned = state != State::Purchase && state != State::Locked;
  _frameButton->SetInteractable(isOwned);
  const std::string room = isOwned ? ManagerBoostQuery::GetRoomNameForGrowManager(
                                         *locationState(), Manager->ManagerId, Manager->Role())
                                   : std::string();
  _managerAssignedRoomLabel->SetText(room);
  _managerAssignedRoomRoot->SetActive(!room.empty());
  // From another row.
  const bool canMove = ManagerHiring::CanHire(PopupManagers::Instance()->Post(), *Manager);
  _worksHereRoot->SetActive(!canMove);
  _moveRoot->SetActive(canMove);
  ShowGain();
}

// Shows what a shift would bring, for the two states from which one can start. The others keep a
// default Prospect.
void PopupManagerListItem::ShowGain() {
  // Stored on each call, whoever makes it, so Step asks again only after the rates have moved.
  _shownRates = Follow::Rates();
  const bool canStart = _shownState == State::Purchase || _shownState == State::Inactive;
  const Prospect shift =
      canStart ? ManagerHiring::ProspectOfShift(PopupManagers::Instance()->Post(), *Manager) : Prospect();
  const bool isHeldUp = shift.HeldUpBy() != ManagerRoles::None;
  _gainRoot->SetActive(shift.Gain > 0);
  _heldUpRoot->SetActive(isHeldUp);
  // The label and the icon are written only when their roots are on, so old contents may remain in
  // a hidden one.
  if (shift.Gain > 0) _gainLabel->SetText(GainText::PerSecond(shift.Gain));
  if (isHeldUp) _slowRoomIcon->SetSprite(RoomGuide::IconOf(shift.Slowest));
}

}  // namespace Tovra
