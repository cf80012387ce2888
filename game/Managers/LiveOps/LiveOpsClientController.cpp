/*
 * Writes the player's data as JSON, posts it in a routine and turns the reply into three scores
 * for the callback. A missing reply goes the same way as an unreadable one, so the callback needs
 * no case for failure.
 */
#include "game/Managers/LiveOps/LiveOpsClientController.h"

#include <utility>

#include "engine/Records/Json.h"
#include "engine/Routines/Routines.h"
#include "game/Core/ServiceLog.h"
#include "game/Managers/LiveOps/LiveOpsClientInputData.h"
#include "game/Online/FormPost.h"

namespace Tovra::LiveOpsClientController {
namespace {

using Callback = std::function<void(const SegmentationValue&)>;

// Both parameters are taken by value because the routine outlives the call that started it.
Engine::Routine<> Ask(std::string data, Callback callback) {
  const std::optional<std::string> reply =
      co_await PostUntilTaken(Consent::Recipient::Segmentation, std::move(data));
  const SegmentationValue value = CreateSegmentationValue(reply.value_or(""));
  callback(value);
}

}  // namespace

void QueryForSegmentationValue(const Engine::Mortal& owner, Callback callback) {
  std::string data = Engine::Json::Write(LiveOpsClientInputData::OfPlayer());
  ServiceLog::WriteJson(OutsideService::Segmentation, "query", data);
  Engine::Routines::Start(owner, Ask(std::move(data), std::move(callback)));
}

SegmentationValue CreateSegmentationValue(std::string_view reply) {
  SegmentationValue value;
  int* const scores[] = {&value.R, &value.F, &value.M};
  std::size_t found = 0;
  for (const char letter : reply) {
    // Each digit is a score of its own: "4-5-2" and "4527" both give 4, 5 and 2.
    if (letter >= '0' && letter <= '9' && found < std::size(scores)) *scores[found++] = letter - '0';
  }
  // Resets all three, since a short reply such as "45" has already filled two.
  if (found < std::size(scores)) value.R = value.F = value.M = 1;
  return value;
}

}  // namespace Tovra::LiveOpsClientController
