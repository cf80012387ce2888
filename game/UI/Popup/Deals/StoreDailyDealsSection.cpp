/*
 * Lists the daily deals in the store with a countdown to the next ones. The list fetches the slots
 * and cuts the number of locked ones, and each item draws itself through StoreDailyDealSlot::Show.
 * The section refreshes the list first and then reads its items to decide whether it is on sale
 * and has a pip. Deals and countdown are kept fresh apart, so a passing second does not rebuild
 * the slots.
 */
#include <algorithm>
#include <cmath>

#include "engine/Interface/Label.h"
#include "engine/Scene/Registrations.h"
#include "game/Core/Events/EconomyEvents.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/Core/Events/StoreEvents.h"
#include "game/Managers/Store/DailyDealManager.h"
#include "game/Setting/Language.h"
#include "game/Setting/QuelmarTimespanExtensions.h"
#include "game/Setting/Store/StoreDailyDealSetting.h"
#include "game/State/Store/DailyDealSlotState.h"
#include "game/UI/Popup/Deals/StoreDailyDealSlot.h"
#include "game/UI/Popup/Store/StoreSectionController.h"
#include "game/UI/Widgets/UIListController.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

using DealSlots = std::vector<Engine::Ptr<DailyDealSlotState>>;

// Enough to look forward to.
constexpr int MostLockedShown = 2;

bool IsOpen(const Engine::Ptr<DailyDealSlotState>& slot) { return slot->IsUnlocked(); }

class StoreDailyDealList final
    : public UIListController<StoreDailyDealSlot, Engine::Ptr<DailyDealSlotState>> {
  DealSlots GetDataItems() override {
    DealSlots slots = DailyDealManager::GetSlotStateList();
    int locked = 0;
    // Open slots stop at the first test and leave the counter alone. Of three locked ones the
    // counter reaches 1, 2 and 3, and the third is removed. The counter is captured by reference,
    // so copies of the predicate share it.
    std::erase_if(slots, [&](const auto& slot) { return !IsOpen(slot) && ++locked > MostLockedShown; });
    return slots;
  }
  void RefreshDisplayItem(StoreDailyDealSlot& item, const Engine::Ptr<DailyDealSlotState>& slot) override {
    item.Show(slot);
  }
};

// Rounded up, so the countdown changes once a second and stays above 0 until the time is really
// up.
double SecondsToNewDeals() { return std::ceil(DailyDealManager::SecondsToNewDeals()); }

// Today's deals, and how long they stay. It is there from the first one that is open.
class StoreDailyDealsSection final : public StoreSectionController {
 public:
  void Fields(Engine::FieldList& f) {
    StoreSectionController::Fields(f);
    f("Deals", _deals);
    f("Timer", _timer);
    f("TimeLabel", _timeLabel);
  }

 private:
  void OnBeforeShow() override {
    // A deal of cash brings more with a higher profit, which is sold next to it.
    KeepFresh([this] { Refresh(); },
              {Follow::Rates, DailyDealManager::Revision, GameEvents::OnLocationChanged,
               GameEvents::OnDailyDealClaimed, GameEvents::OnInventoryChanged});
    // The text is made from the same rounded seconds that are watched, so it is renewed exactly
    // when it would read differently.
    KeepFresh(
        [this] {
          // Before the player has a place of his own, none are on their way.
          _timer->SetActive(SecondsToNewDeals() > 0);
          const std::string time =
              Quelmar::QuelmarTimespanExtensions::ToDigitalString(Quelmar::Duration(SecondsToNewDeals()));
          _timeLabel->SetText(
              Strings::Format(Language::Lookup("daily-deals-new", "New deals in {0}"), {time}));
        },
        {SecondsToNewDeals});
  }

  void Refresh() {
    // Has to come first: both tests below read the items that this fetches.
    _deals->Refresh();
    // The items can include locked slots, so having items is not enough; one of them must be open.
    SetOnSale(std::ranges::any_of(_deals->DataItems(), IsOpen));
    // The pip is for a deal that costs nothing. A slot without a deal to take does not count.
    SetPip(std::ranges::any_of(_deals->DataItems(), [](const auto& slot) {
      const auto deal = DailyDeal::In(slot);
      return deal && deal->Setting().IsFree();
    }));
  }

  Engine::Ref<StoreDailyDealList> _deals;
  Engine::Ref<Engine::SceneObject> _timer;
  Engine::Ref<Engine::Label> _timeLabel;
};

const Engine::ComponentRegistrations<StoreDailyDealList, StoreDailyDealsSection>
    RegisteredStoreDailyDealsSection;

}  // namespace
}  // namespace Tovra
