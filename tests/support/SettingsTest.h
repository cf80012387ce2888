#pragma once

#include <gmock/gmock.h>

#include <string>
#include <string_view>
#include <vector>

#include "engine/Platform/HeadlessPlatform.h"
#include "game/Setting/GameConfigData.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/State/GameState.h"
#include "tests/support/CapturedLog.h"

// A configuration of the test's own and an empty live game. A test fails when it leaves a warning or an error
// in the log.
class SettingsTest : public testing::Test {
 protected:
  using Lookups = Tovra::GameSettingsManager;

  SettingsTest();
  ~SettingsTest() override;

  // A document with these root keys, and with the least that is required for the others.
  static std::string DocumentWith(std::string_view rootKeys);
  static void Configure(std::string_view rootKeys);
  void PutBalance(std::string_view balanceKey, std::string_view json);

  // Makes the location's record where it is missing.
  Tovra::GrowLocationState& StandAt(std::string_view locationId);
  Tovra::EventState& JoinEvent(std::string_view key);
  void JoinGroup(std::string_view testGroupId);
  std::vector<std::string> TakeLog() { return std::exchange(log.Lines, {}); }

  CapturedLog log{Engine::Log::Level::Warning};
  Engine::HeadlessPlatform platform;
  Engine::Ptr<Tovra::GameState> state = Engine::MakePtr<Tovra::GameState>();

 private:
  Engine::Ptr<Tovra::GameConfigData> _documentBefore = Tovra::GameConfigData::CurrentData();
  std::vector<std::string> _balanceKeys;
};

// That member of each record: ValuesOf(strains, &StrainSetting::Key)
template <class Records, class Member>
auto ValuesOf(const Records& records, Member member) {
  std::vector<std::remove_cvref_t<decltype((*records[0]).*member)>> values;
  for (const auto& record : records) values.push_back((*record).*member);
  return values;
}
