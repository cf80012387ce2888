/*
 * Saves a game state with a pending reward and loads it again, to make sure that the concrete kind
 * of reward survives although the state holds it through a base type. Hand-written JSON covers an
 * unknown kind and values of the wrong type.
 */
#include <gmock/gmock.h>

#include "bench/samples/SampleValues.h"
#include "engine/Records/Json.h"
#include "game/State/Ads/AdRewardInfo.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedCommerce.h"

namespace Tovra {
namespace {

namespace Json = Engine::Json;

template <class Info>
void ExpectToComeBack() {
  const Engine::Ptr<Info> pending = Bench::SampleValues().Filled<Info>();
  GameState state;
  state.Commerce->adRewardInfo = pending;

  const auto loaded = Json::Parse<GameState>(Json::Write(state));
  const AdRewardInfo& reward = *loaded.Commerce->adRewardInfo;
  // The operand is a reference to a polymorphic object, so typeid gives the kind that was loaded.
  // ASSERT leaves the function on a mismatch, which the static_cast below relies on.
  ASSERT_EQ(typeid(reward), typeid(Info));
  EXPECT_EQ(Json::Write(static_cast<const Info&>(reward)), Json::Write(*pending));
}

TEST(AdRewardInfo, APendingRewardIsLoadedAsTheKindThatWasSaved) {
  ExpectToComeBack<AdRewardInfo>();
  ExpectToComeBack<AdRewardIdleInfo>();
  ExpectToComeBack<AdRewardGenericInfo>();
  ExpectToComeBack<AdRewardTradeInfo>();
}

TEST(AdRewardInfo, AnUnknownKindIsReadAsAPlainRewardAndAWrongTypeIsRefused) {
  const auto state = Json::Parse<GameState>(R"({"ari":{"Source":"2x_idle","Size":3,"Kind":"Later"}})");
  EXPECT_EQ(state.Commerce->adRewardInfo->Source, "2x_idle");

  for (const char* text : {R"({"ari":{"Timestamp":"soon"}})", R"({"ari":[]})", R"({"ari":5})"}) {
    EXPECT_THROW(Json::Parse<GameState>(text), Json::Error) << text;
  }
}

}  // namespace
}  // namespace Tovra
