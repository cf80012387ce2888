/*
 * Keeps the web shop's rewards that wait to be claimed and remembers the fingerprints of those
 * taken, so that one sent twice is accepted once. Take checks and records a single reward;
 * TakeOver passes another game's waiting rewards through it after leaving out exact copies.
 */
#include "game/State/Store/WebShopManagerState.h"

#include <algorithm>

#include "engine/Records/FieldList.h"
#include "engine/Records/Json.h"
#include "game/State/FindRecord.h"
#include "game/State/Store/LinkActionWebShopPendingRewardModel.h"

namespace Tovra {

void WebShopPurchaseData::Fields(Engine::FieldList& f) {
  f("Sku", Sku);
  f("f", Fingerprint);
}

void WebShopDailyRewardState::Fields(Engine::FieldList& f) {
  f("ldrct", LastDailyRewardClaimTimestamp);
  f("ldrc", LastDailyRewardClaimed);
  f("ldrdn", LastDailyRewardDayNumber);
}

void WebShopManagerState::Fields(Engine::FieldList& f) {
  f("pr", LinkActionWebShopPendingRewardModels);
  f("pd", PurchasesData);
  f("dr", DailyRewards);
}

bool WebShopManagerState::Take(const Engine::Ptr<LinkActionWebShopPendingRewardModel>& reward) {
  // Whoever sends one twice does so within days.
  constexpr std::size_t MostRemembered = 500;
  const std::string fingerprint = reward->Fingerprint();
  const auto isSame = [&](const WebShopPurchaseData& known) { return known.Fingerprint == fingerprint; };
  // A reward without a fingerprint cannot be recognised again, so Take accepts it each time and
  // remembers nothing of it.
  if (!fingerprint.empty()) {
    if (FirstRecord(PurchasesData, isSame)) return false;
    // New entries go to the back, so the front is the oldest. A list of 500 loses that one and is
    // back at 500 after the addition.
    if (PurchasesData.size() >= MostRemembered) PurchasesData.erase(PurchasesData.begin());
    PurchasesData.push_back(Engine::MakePtr<WebShopPurchaseData>(reward->Sku, fingerprint));
  }
  LinkActionWebShopPendingRewardModels.push_back(reward);
  return true;
}

void WebShopManagerState::TakeOver(const WebShopManagerState& other) {
  for (const auto& reward : other.LinkActionWebShopPendingRewardModels) {
    const auto isSame = [text =
                             Engine::Json::Write(*reward)](const LinkActionWebShopPendingRewardModel& own) {
      return Engine::Json::Write(own) == text;
    };
    // Comparing the written text catches copies that have no fingerprint, which Take would let in.
    // Take in turn refuses a reward whose fingerprint is known here, even if it was claimed and no
    // longer waits.
    if (!FirstRecord(LinkActionWebShopPendingRewardModels, isSame)) Take(reward);
  }
}

}  // namespace Tovra
