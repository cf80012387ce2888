/*
 * Groups the VIP offers by test group in one pass over the list and gathers the default offers on
 * the way.
 */
#include "game/Setting/Index/VipIndex.h"

#include "game/Setting/Store/VIPSetting.h"

namespace Tovra {

void VipOffers::Add(const Engine::Ptr<VIPSetting>& offer) {
  All.push_back(offer);
  if (offer->Active && !Active) Active = offer;
  Keys.Add(offer, offer->Key);
  if (!offer->IAPId.empty()) Products.Add(offer, offer->IAPId);
}

VipIndex::VipIndex(RecordSpan<VIPSetting> offers) {
  for (const auto& offer : offers) {
    const std::string_view groupId = offer->TestGroupId;
    // This must come before FindOrAdd, which creates the group and would make its id look known
    // already.
    if (!Groups.Find(groupId)) GroupIds.push_back(groupId);
    Groups.FindOrAdd(groupId).Add(offer);
    if (groupId.empty() || groupId == "default") Default.Add(offer);
  }
}

}  // namespace Tovra
