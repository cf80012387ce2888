/*
 * Saves and reads ad rewards so that each comes back as the class it was. Writing picks the class
 * by a cast and adds its "Kind"; reading looks at "Kind" first and then parses the same text again
 * as the matching class. The TypeOf functions at the end connect both ways to the engine's
 * records.
 */
#include "game/State/Ads/AdRewardInfo.h"

#include "engine/Records/Json.h"

namespace Tovra {
namespace {

// Reading and writing share this key, so they cannot drift apart.
constexpr const char* KindKey = "Kind";

struct KindOnly {
  void Fields(Engine::FieldList& f) { f(KindKey, Kind); }

  std::string Kind;
};

template <class Info>
Engine::Ptr<AdRewardInfo> ReadAs(std::string_view json) {
  return Engine::MakePtr<Info>(Engine::Json::Parse<Info>(json));
}

// An unknown kind gives the plain record, which pays nothing but does not cost the saved game.
Engine::Ptr<AdRewardInfo> ReadByKind(std::string_view json) {
  // "AdRewardTradeInfo" here leads to a second parse that fills the trade's fields too. The names
  // compared come from the classes' own Kind(), so a new derived class needs a line here and one
  // in WriteByKind.
  const std::string kind = Engine::Json::Parse<KindOnly>(json).Kind;
  if (kind == AdRewardIdleInfo().Kind()) return ReadAs<AdRewardIdleInfo>(json);
  if (kind == AdRewardGenericInfo().Kind()) return ReadAs<AdRewardGenericInfo>(json);
  if (kind == AdRewardTradeInfo().Kind()) return ReadAs<AdRewardTradeInfo>(json);
  return ReadAs<AdRewardInfo>(json);
}

template <class Info>
bool WriteIfIs(Engine::JsonWriter& writer, const AdRewardInfo* record) {
  const auto* info = dynamic_cast<const Info*>(record);
  // Fields is not virtual, so the table has to be that of the exact class, or the derived fields
  // would be left out.
  if (info) Engine::TableOf<Info>().Write(writer, info);
  return info != nullptr;
}

void WriteByKind(Engine::JsonWriter& writer, const AdRewardInfo* record) {
  // The plain record must come last: the cast to the base succeeds for every record, and the first
  // match ends the chain.
  const bool isWritten =
      WriteIfIs<AdRewardIdleInfo>(writer, record) || WriteIfIs<AdRewardGenericInfo>(writer, record) ||
      WriteIfIs<AdRewardTradeInfo>(writer, record) || WriteIfIs<AdRewardInfo>(writer, record);
  // Only a null record gets here, since a cast of null matches no class.
  if (!isWritten) writer.Null();
}

}  // namespace

void AdRewardInfo::Fields(Engine::FieldList& f) {
  f("AdRewardType", AdRewardType);
  f("Source", Source);
  f("AdImpressionId", AdImpressionId);
  f("Timestamp", Timestamp);
  f("PlaysInGame", PlaysInGame);
  f("WasSeen", WasSeen);
}

void AdRewardIdleInfo::Fields(Engine::FieldList& f) {
  // The derived Fields hides the base's, so the shared fields are listed only through this call.
  AdRewardInfo::Fields(f);
  f("RewardAmount", RewardAmount);
  f("WaitingCash", WaitingCash);
  f("CountryKey", CountryKey);
  f("LocationKey", LocationKey);
  // Kind is a method with no member behind it, so the class alone decides what is written.
  f.Echo(KindKey, &AdRewardIdleInfo::Kind);
}

void AdRewardGenericInfo::Fields(Engine::FieldList& f) {
  AdRewardInfo::Fields(f);
  f("Data", Data);
  f.Echo(KindKey, &AdRewardGenericInfo::Kind);
}

void AdRewardTradeInfo::Fields(Engine::FieldList& f) {
  AdRewardInfo::Fields(f);
  f("TradeKey", TradeKey);
  f("InputKey", InputKey);
  f("OutputKey", OutputKey);
  f("InputValue", InputValue);
  f("InputCount", InputCount);
  f("OutputCount", OutputCount);
  f("LocationId", LocationId);
  f.Echo(KindKey, &AdRewardTradeInfo::Kind);
}

}  // namespace Tovra

namespace Engine {

using AdReward = Ptr<Tovra::AdRewardInfo>;

std::string TypeOf<AdReward>::Name() const { return "AdRewardInfo"; }

void TypeOf<AdReward>::Copy(void* to, const void* from) const {
  *static_cast<AdReward*>(to) = *static_cast<const AdReward*>(from);
}

// The counterpart of the null that WriteByKind puts out for a missing reward.
void TypeOf<AdReward>::ReadNull(void* value) const { *static_cast<AdReward*>(value) = nullptr; }

bool TypeOf<AdReward>::ReadTree(void* value, std::string_view json) const {
  // The assignment comes after the parse has succeeded, so text that fails to parse leaves the
  // value as it was.
  try {
    *static_cast<AdReward*>(value) = Tovra::ReadByKind(json);
    return true;
  } catch (const Json::Error&) {
    return false;
  }
}

void TypeOf<AdReward>::Write(JsonWriter& writer, const void* value) const {
  Tovra::WriteByKind(writer, static_cast<const AdReward*>(value)->Get());
}

}  // namespace Engine
