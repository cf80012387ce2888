#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "engine/Forward.h"
#include "engine/Records/Ptr.h"
#include "engine/Records/ValueType.h"
#include "game/State/Ads/EAdRewardType.h"

namespace Tovra {

// What a video will pay, saved before it starts so that the reward outlives the game's end during it.
struct AdRewardInfo {
  virtual ~AdRewardInfo() = default;

  void Fields(Engine::FieldList& f);

  EAdRewardType AdRewardType = EAdRewardType::IDLE_INCOME;
  std::string Source;
  std::string AdImpressionId;
  // 0 until the video starts.
  std::int64_t Timestamp = 0;
  // The game goes on while it plays, and so knows whether it was seen.
  bool PlaysInGame = false;
  bool WasSeen = false;
};

// A reward of cash.
struct AdRewardIdleInfo final : AdRewardInfo {
  std::string Kind() const { return "AdRewardIdleInfo"; }

  void Fields(Engine::FieldList& f);

  double RewardAmount = 0;
  // That much of the amount lies uncollected in the country's locations.
  double WaitingCash = 0;
  std::string CountryKey;
  std::string LocationKey;
};

// A reward for one location, country, ad offer or side gig, whose id is the data.
struct AdRewardGenericInfo final : AdRewardInfo {
  std::string Kind() const { return "AdRewardGenericInfo"; }

  void Fields(Engine::FieldList& f);

  std::string Data;
};

// A trade of cards.
struct AdRewardTradeInfo final : AdRewardInfo {
  std::string Kind() const { return "AdRewardTradeInfo"; }

  void Fields(Engine::FieldList& f);

  std::string TradeKey;
  std::string InputKey;
  std::string OutputKey;
  int InputValue = 0;
  int InputCount = 0;
  int OutputCount = 0;
  std::string LocationId;
};

}  // namespace Tovra

// A derived record is written with its "Kind" and read back as the same class.
template <>
struct Engine::TypeOf<Engine::Ptr<Tovra::AdRewardInfo>> final : ValueType {
  std::string Name() const override;
  void Copy(void* to, const void* from) const override;
  void ReadNull(void* value) const override;
  bool ReadTree(void* value, std::string_view json) const override;
  void Write(JsonWriter& writer, const void* value) const override;
};
