/*
 * Runs the screen on which a manager is picked for a post, which is made of the current location,
 * Role and PlotGroupId. ShowForRole sets the post and scrolls to a wanted manager. Choose then
 * asks for confirmation if someone is working there, warns if the room is idle, or goes straight
 * on. With consent, these ways meet in ChargeAndHire, which asks for gems if the manager is
 * reused, and end in HireManager. The questions leave time for things to change, so conditions are
 * checked again after an answer.
 */
#include "game/UI/Popup/Managers/PopupManagers.h"

#include <algorithm>
#include <cmath>

#include "engine/Arranging/LayoutPass.h"
#include "engine/Interface/Label.h"
#include "engine/Interface/ScrollView.h"
#include "game/Core/Events/EconomyEvents.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/Managers/Device/SoundManager.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Language.h"
#include "game/Setting/ManagerSetting.h"
#include "game/State/Cards/ManagerLocationState.h"
#include "game/State/Locations/CountryState.h"
#include "game/UI/Messages/Say.h"
#include "game/UI/Popup/Managers/ManagerTexts.h"
#include "game/UI/Popup/Managers/PopupManagersList.h"
#include "game/UI/Popup/Managers/ShiftPurchases.h"
#include "game/UI/Popup/StoreHere.h"
#include "game/UI/Popup/TooltipComponent.h"
#include "game/Util/SafeConvert.h"
#include "game/Util/ScrollRectExtensions.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

using namespace Engine;

const ComponentRegistration<PopupManagers> RegisteredPopupManagers;

// Stands in for the scroll time if the target is the first card, for which ShowForRole works out
// 0.
constexpr float ShortestScroll = 0.05f;

void SayCashIsShort() { Say("need-more-cash", "Need more cash!"); }

}  // namespace

Ptr<ManagerLocationState> PopupManagers::AssignedManager() const { return Post().Manager(); }

// The request carries the role in Number and the plot group in Key. If the role has no managers, a
// message takes the place of an empty screen.
void PopupManagers::Open(const ScreenRequest& request) {
  const auto role = static_cast<ManagerRoles>(SafeConvert::ToInt(request.Number));
  if (GameSettingsManager::FindManagersForCountry(role).empty())
    return Say("event-no-managers", "This event has no managers available");
  ShowForRole(role, request.Key);
}

void PopupManagers::ShowForRole(ManagerRoles role, std::string plotGroupId,
                                const Ptr<ManagerLocationState>& targetManager) {
  // Role and plot group must be set before Show, since OnBeforeShow and the rows read the post
  // from them.
  Role = role;
  PlotGroupId = std::move(plotGroupId);
  Show();

  const auto& managers = _managersList->DataItems();
  // Compares keys, not pointers. Without a target nothing matches, and the list starts at position
  // 0.
  const auto target = std::ranges::find_if(managers, [&](const auto& manager) {
    return targetManager && manager->ManagerKey == targetManager->ManagerKey;
  });
  const int position = target == managers.end() ? 0 : static_cast<int>(target - managers.begin());
  // The time grows with the distance: position 3 of 12 takes 0.25 seconds, and the last card still
  // stays below one second.
  const float seconds = position > 0 ? static_cast<float>(position) / static_cast<float>(managers.size()) : 0;
  // The scroll waits for the layout because it measures the cards.
  AfterLayout(Showing(), [=, this] { ScrollToManager(position, seconds); });
}

void PopupManagers::ScrollToManager(int managerPosition, float scrollTime) {
  const Ref<SceneObject> content = _scrollView->Content();
  // Tested here because the call comes later than the request: the popup may have closed or the
  // list may have become shorter.
  if (!IsVisible() || managerPosition < 0 || managerPosition >= content->ChildCount()) return;
  // Takes the cards to be equally wide: position 3 at a width of 200 gives a way of 600.
  const float way =
      content->Child(managerPosition).transform().Size().X * static_cast<float>(managerPosition);
  const float share = ScrollRectExtensions::NormalizeScrollDistance(*_scrollView, Axis::Horizontal, way);
  // Starts from the left end, so the list runs past the earlier cards. The share is capped at 1
  // because the last cards cannot be brought further than the end of the content.
  _scrollView->SetNormalizedPosition({0, 0});
  ScrollRectExtensions::ScrollTo(_scrollView, Axis::Horizontal, std::min(share, 1.0f),
                                 scrollTime > 0 ? scrollTime : ShortestScroll);
}

// A pick that the post cannot take is dropped without a message. A working manager is considered
// before an idle room, since replacing one cuts a shift short.
void PopupManagers::Choose(Ptr<ManagerLocationState> manager) {
  if (!IsVisible() || !CanHire(manager)) return;
  if (Post().IsWorking()) return ConfirmHire(manager);
  Post().IsIdle() ? WarnOfIdleRoom(manager) : ChargeAndHire(manager);
}

void PopupManagers::WarnOfIdleRoom(const Ptr<ManagerLocationState>& manager) {
  // Holds a Ref to the popup and tests it, as the answer may come after the popup is gone.
  // Visibility and CanHire are tested again for the same reason.
  const auto hire = [self = Ref<PopupManagers>(this), manager](std::string_view) {
    if (self && self->IsVisible() && self->CanHire(manager)) self->ChargeAndHire(manager);
  };
  Screens::Show("PopupGenericConfirm",
                {.Key = manager->Setting()->Key,
                 .Title = Language::Lookup("idle-room-title", "Nothing to do"),
                 .Text = Strings::Format(
                     Language::Lookup(
                         "idle-room-text",
                         "Nothing grows here yet, so {0} would just stand around.\nStart the shift anyway?"),
                     {manager->Setting()->Name}),
                 .OnChosen = hire});
}

void PopupManagers::ConfirmHire(Ptr<ManagerLocationState> manager) {
  if (!Post().IsWorking()) return;
  // With this set, ShiftToCut turns from 0 to the seconds left, which is the value that the
  // question's label follows.
  ManagerPendingConfirm = std::move(manager);
  SoundManager::Play(ShowSoundName);
  _confirmHireRoot->SetActive(true);
}

// The last step of a hire, reached after all questions. It tests CanHire once more, since the gem
// question may have taken a while.
void PopupManagers::HireManager(Ptr<ManagerLocationState> manager, bool hidePopup) {
  if (!CanHire(manager)) return;
  // Has to be read before Hire, after which a bought manager would no longer count as for sale.
  const bool isBought = ManagerHiring::IsForSale(*manager);
  // CanHire has already passed, so a refusal at this point is put down to the cash.
  if (!ManagerHiring::Hire(Post(), *manager)) return SayCashIsShort();
  if (isBought) SoundManager::Play("Manager-Hired");
  SoundManager::Play("AssignManager");
  Invalidate();
  if (hidePopup && IsVisible()) Hide();
}

void PopupManagers::OnHireConfirmed() {
  // A copy is needed, because OnConfirmHireCancel below clears the member.
  const Ptr<ManagerLocationState> manager = ManagerPendingConfirm;
  if (!manager) return;
  // Checked before the question closes, so that it stays open and can be answered again if the
  // cash falls short.
  if (ManagerHiring::IsForSale(*manager) && !countryState()->HasCash(ManagerHiring::CashPrice(*manager)))
    return SayCashIsShort();
  OnConfirmHireCancel();
  ChargeAndHire(manager);
}

// Closes the question for a yes as well as for a no, and also when the shift ends by itself.
void PopupManagers::OnConfirmHireCancel() {
  ManagerPendingConfirm = nullptr;
  SoundManager::Play(HideSoundName);
  _confirmHireRoot->SetActive(false);
}

void PopupManagers::GoToStoreCrates() { Screens::Show(StoreHere(), {.Key = "ManagerCrates"}); }

void PopupManagers::ShowTooltip() {
  const Ref<TooltipComponent> tooltip = Role == ManagerRoles::GrowRoom     ? _growRoomInfoTooltip
                                        : Role == ManagerRoles::StockRoom  ? _bottlingInfoTooltip
                                        : Role == ManagerRoles::Dispensary ? _dispensaryInfoTooltip
                                                                           : nullptr;
  // A role other than these three has no tooltip, and the tap does nothing.
  if (tooltip) tooltip->Show();
}

void PopupManagers::OnBeforeShow() {
  // The popup may have been hidden with the question still open, and that must not reappear for
  // another post.
  ManagerPendingConfirm = nullptr;
  _confirmHireRoot->SetActive(false);
  if (Role != ManagerRoles::None) _titleLabel->SetText(ManagerTexts::RoleTitle(Role));
  KeepFresh([this] { _managersList->Refresh(); },
            {Follow::Tokins, GameEvents::OnManagerUpgraded, GameEvents::OnInventoryChanged});
  // The label is rewritten when the whole number of seconds changes, not at each step.
  KeepFresh([this] { ShowShiftToCut(); }, {[this] { return ShiftToCut(); }});
  GameEvents::OnLocationChanged.Subscribe(Showing(), [this] { Hide(); });
}

void PopupManagers::StepWhileVisible() {
  // If the shift ends while the question is open, there is nobody left to replace. The question
  // goes away without hiring, and the player can pick again.
  if (ManagerPendingConfirm && !Post().IsWorking()) OnConfirmHireCancel();
}

void PopupManagers::Fields(FieldList& f) {
  Popup::Fields(f);
  f("TitleLabel", _titleLabel);
  f("ManagersList", _managersList);
  f("ScrollView", _scrollView);
  f("ConfirmHireRoot", _confirmHireRoot);
  f("ConfirmHireLabel", _confirmHireLabel);
  f("GrowRoomInfoTooltip", _growRoomInfoTooltip);
  f("BottlingInfoTooltip", _bottlingInfoTooltip);
  f("DispensaryInfoTooltip", _dispensaryInfoTooltip);
  f("OnHireConfirmed", &PopupManagers::OnHireConfirmed);
  f("OnConfirmHireCancel", &PopupManagers::OnConfirmHireCancel);
  f("GoToStoreCrates", &PopupManagers::GoToStoreCrates);
  f("InfoIconClicked", &PopupManagers::ShowTooltip);
}

// Built on each call, so it follows the present location and role. The rows use it too.
ManagerHiring::Post PopupManagers::Post() const { return {locationState(), Role, PlotGroupId}; }

bool PopupManagers::CanHire(const Ptr<ManagerLocationState>& manager) const {
  return manager && ManagerHiring::CanHire(Post(), *manager);
}

// A manager that is not reused costs no gems and is hired at once. For a reused one the gem
// question comes first, and the offer holds only as long as the manager still counts as reused.
void PopupManagers::ChargeAndHire(const Ptr<ManagerLocationState>& manager) {
  if (!ManagerHiring::IsReused(*manager)) return HireManager(manager, true);
  GemPurchase purchase = ShiftPurchases::Reuse(*manager, Post());
  purchase.IsStillOnOffer = [manager] { return ManagerHiring::IsReused(*manager); };
  ConfirmPurchase::Ask(Showing(), std::move(purchase), [this, manager] {
    SoundManager::Play("Skip-Cooldown");
    HireManager(manager, true);
  });
}

// The seconds left of the shift that a yes would cut, rounded up, so 61.2 gives 62. It is 0
// without an open question or a running shift, and only past that test is the assigned manager
// dereferenced.
double PopupManagers::ShiftToCut() const {
  return ManagerPendingConfirm && Post().IsWorking() ? std::ceil(AssignedManager()->ActiveTimeLeft()) : 0;
}

void PopupManagers::ShowShiftToCut() {
  const double seconds = ShiftToCut();
  // With 0 there may be no assigned manager to name, so the old text stays.
  if (seconds <= 0) return;
  _confirmHireLabel->SetText(Strings::Format(
      Language::Lookup(
          "replace-manager",
          "Are you sure?\nThis will replace {0}.\nTheir shift has <color=#2f9349>{1}</color> left."),
      {AssignedManager()->Setting()->Name, ManagerTexts::Time(seconds)}));
}

}  // namespace Tovra
