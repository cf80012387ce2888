#include <stdexcept>

#include "game/Managers/Store/DailyDealManager.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Store/StoreDailyDealSetting.h"
#include "game/State/Store/DailyDealSlotState.h"
#include "tools/lab/Touches/Session.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;

void PutDeal(Session&, Engine::Arguments& arguments) {
  const auto number = static_cast<std::size_t>(Session::TakeNumber(arguments, "slot"));
  const std::string key = arguments.TakeWord("deal");
  const auto& deal = GameSettingsManager::FindDailyDeal(key);
  if (!deal) throw std::invalid_argument("there is no daily deal " + key);
  DailyDealSlotState& slot = *DailyDealManager::GetSlotStateList().at(number - 1);
  slot = DailyDealSlotState(slot.Index);
  slot.AssignedOffer = key;
  slot.AssignedOfferDropCount = deal->MinQuantity;
}

const Session::Registration DealVerb{"deal", PutDeal};

}  // namespace
}  // namespace Tools::Lab
