#include "engine/Scene/Registration.h"
#include "engine/Scene/World.h"
#include "game/Managers/SideGigs/SideGigManager.h"
#include "game/Setting/Features/SideGigSetting.h"
#include "game/State/Locations/GrowLocationState.h"
#include "tests/support/EconomyTest.h"

namespace Tovra {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

constexpr std::int64_t Now = 100'000'000;
constexpr std::int64_t Month = SideGigManager::ENDED_SIDE_GIG_RETENTION_SECONDS;

struct Gig final : ISideGigController {
  explicit Gig(std::int64_t end) : _id(std::to_string(end)), _end(end) {}
  const std::string& Id() const override { return _id; }
  std::int64_t EndTimestamp() const override { return _end; }

 private:
  std::string _id;
  std::int64_t _end;
};

// Notes what it is asked for.
class FakeHandler final : public BaseComponent, public ISideGigTypeHandler {
 public:
  ESideGigType SideGigType() const override { return ESideGigType::Pinata; }
  void SetSuspended(bool isSuspended) override { Calls.emplace_back(isSuspended ? "suspended" : "resumed"); }
  void EnsureController(const SideGigSetting& gig) override { Calls.push_back("enter " + gig.Key); }
  bool HasOpenSideGig() const override { return !Open.empty(); }
  bool IsOpenSideGig(const SideGigSetting& gig) const override { return gig.Key == Open; }
  void TryReleaseOpenSideGig() override { Calls.emplace_back("release"); }
  std::vector<Engine::Ptr<ISideGigController>> GetSideGigControllers() const override {
    std::vector<Engine::Ptr<ISideGigController>> gigs;
    for (const std::int64_t end : Ends) gigs.push_back(Engine::MakePtr<Gig>(end));
    return gigs;
  }
  void RemoveSideGig(std::string_view id) override { Calls.push_back("remove " + std::string(id)); }
  std::vector<std::string> TakeCalls() { return std::exchange(Calls, {}); }

  std::string Open;
  std::vector<std::int64_t> Ends;
  std::vector<std::string> Calls;
};

class SideGigManagerTest : public EconomyTest {
 protected:
  static void Schedule(bool isEnabled, const std::string& rows) {
    Configure(R"("defaults": {"SideGigEnabled": )" + std::string(isEnabled ? "true" : "false") +
              R"(, "SideGigJoinWindow": 60, "SideGigLocationUnlockCount": 1}, "sideGigs": [)" + rows + "]");
  }
  static std::string Row(const char* key, std::int64_t start, std::int64_t end, const char* type = "Pinata") {
    return std::string(R"({"k": ")") + key + R"(", "t": ")" + type + R"(", "sts": )" + std::to_string(start) +
           R"(, "ets": )" + std::to_string(end) + "}";
  }
  void Start() {
    SetNow(Now);
    StandAt("1").IsUnlocked = true;
    auto& object = Engine::World::Current().Root().AddChild("Side gigs");
    manager = &object.Add<SideGigManager>();
    handler = &object.Add<FakeHandler>();
    RunFrames(1);
    manager->OnBootupCompleted();
    RunFrames(2);
  }

  SideGigManager* manager = nullptr;
  FakeHandler* handler = nullptr;
};

TEST_F(SideGigManagerTest, OnlyALiveOneWithTimeLeftIsEntered) {
  Schedule(true, Row("late", Now - 9, Now + 60) + "," + Row("begins", Now, Now + 61) + "," +
                     Row("over", Now - 9, Now - 1) + "," + Row("coming", Now + 1, Now + 99));
  Start();
  EXPECT_THAT(handler->TakeCalls(), ElementsAre("enter begins"));
  // An open one is kept up to its end, and makes all others wait.
  handler->Open = "late";
  manager->CheckLiveSideGigs();
  EXPECT_THAT(handler->TakeCalls(), ElementsAre("enter late", "release"));
}

TEST_F(SideGigManagerTest, ARowThatComesAgainIsEnteredInItsRound) {
  const auto weekly = [](const char* key, const char* type) {
    const std::int64_t first = Now - 3 * 7 * 86400;
    std::string row = Row(key, first, first + 99, type);
    return row.insert(1, R"("sgbid": "cup", "rep": 7, )");
  };
  Schedule(true, weekly("gig", "Pinata") + "," + weekly("race", "Tournament"));
  Start();
  EXPECT_THAT(handler->TakeCalls(), ElementsAre("enter gig-3"));
  std::vector<std::string> balances;
  for (const auto& gig : SideGigManager::GetLiveSideGigs()) balances.push_back(gig->SideGigBalanceId);
  EXPECT_THAT(balances, ElementsAre("cup", "cup-3"));
  TakeLog();
}

TEST_F(SideGigManagerTest, WhatEndedAMonthAgoIsForgotten) {
  Schedule(true, "");
  Start();
  handler->Ends = {Now - Month, Now - Month + 1000};
  RunFrames(11 * 60);
  EXPECT_THAT(handler->TakeCalls(), ElementsAre("remove " + std::to_string(Now - Month)));
}

TEST_F(SideGigManagerTest, APlayerWhoMayHaveNoneAnyMoreKeepsWhatHeHas) {
  Schedule(false, Row("gig", Now, Now + 99));
  Start();
  EXPECT_THAT(handler->TakeCalls(), IsEmpty());
  Schedule(true, Row("gig", Now, Now + 99));
  manager->OnConfigReloaded();
  manager->CheckLiveSideGigs();
  EXPECT_THAT(handler->TakeCalls(), ElementsAre("enter gig"));
  Schedule(false, Row("gig", Now, Now + 99));
  manager->OnConfigReloaded();
  manager->CheckLiveSideGigs();
  EXPECT_THAT(handler->TakeCalls(), ElementsAre("suspended"));
}

TEST_F(SideGigManagerTest, ATypeThatNobodyPlaysIsReportedAndSkipped) {
  Schedule(true, Row("other", Now, Now + 99, "tournament") + "," + Row("gig", Now, Now + 99));
  Start();
  EXPECT_THAT(handler->TakeCalls(), ElementsAre("enter gig"));
  EXPECT_THAT(TakeLog(),
              ElementsAre(testing::HasSubstr("Couldnt find handler for side gig type Tournament")));
}

}  // namespace
}  // namespace Tovra
