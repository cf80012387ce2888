#include "game/Setting/EventBalanceStore.h"

#include <list>

#include "engine/Records/Json.h"
#include "game/Core/Events/AppEvents.h"
#include "game/Economy/RateMarks.h"
#include "game/Setting/Event/EventBalanceSetting.h"
#include "game/Setting/Index/EventBalanceIndex.h"

namespace Tovra {
namespace {

struct File {
  explicit File(Engine::Ptr<EventBalanceSetting> balance) : Balance(std::move(balance)), Index(*Balance) {}

  Engine::Ptr<EventBalanceSetting> Balance;
  EventBalanceIndex Index;
};

std::list<File> AllFiles;
Engine::OrderedMap<std::string, File*> CurrentFiles;

File* FindFile(std::string_view balanceKey) {
  File* const* file = CurrentFiles.Find(balanceKey);
  return file ? *file : nullptr;
}

}  // namespace

Engine::Ptr<EventBalanceSetting> EventBalanceStore::Parse(std::string_view json) {
  auto balance = Engine::MakePtr<EventBalanceSetting>();
  Engine::Json::Read(json, *balance, {}, Engine::Json::NullRecords::Dropped);
  return balance;
}

const Engine::Ptr<EventBalanceSetting>& EventBalanceStore::Find(std::string_view balanceKey) {
  const File* file = FindFile(balanceKey);
  return file ? file->Balance : NoRecord<EventBalanceSetting>;
}

EventBalanceIndex* EventBalanceStore::FindIndex(std::string_view balanceKey) {
  File* file = FindFile(balanceKey);
  return file ? &file->Index : nullptr;
}

void EventBalanceStore::Put(std::string_view balanceKey, Engine::Ptr<EventBalanceSetting> balance) {
  CurrentFiles.Set(balanceKey, balance ? &AllFiles.emplace_back(std::move(balance)) : nullptr);
  RateMarks::SettingsChanged();
  GameEvents::Trigger_GameConfigReloaded();
}

}  // namespace Tovra
