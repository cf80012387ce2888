/*
 * Keeps event balance files in memory by key, each with an index built from it. FindFile answers
 * from CurrentFiles and on a miss reads the stored copy, or else the built-in one. AllFiles owns
 * what was read and is never shortened, so pointers handed out earlier outlast Put and Forget.
 */
#include "game/Setting/EventBalanceStore.h"

#include <list>

#include "engine/Core/Guarded.h"
#include "engine/Records/Json.h"
#include "game/Core/Events/AppEvents.h"
#include "game/Core/RateMarks.h"
#include "game/Setting/Event/EventBalanceSetting.h"
#include "game/Setting/Index/EventBalanceIndex.h"

namespace Tovra {
namespace {

struct File {
  // The index is built from the member, as the parameter has been moved from by then. Balance must
  // therefore stay declared before Index.
  explicit File(Engine::Ptr<EventBalanceSetting> balance) : Balance(std::move(balance)), Index(*Balance) {}

  Engine::Ptr<EventBalanceSetting> Balance;
  EventBalanceIndex Index;
};

// A list, because CurrentFiles points at its elements and a vector would move them as it grows.
std::list<File> AllFiles;
Engine::OrderedMap<std::string, File*> CurrentFiles;

File* ReadLocalCopy(std::string_view balanceKey) {
  File* file = nullptr;
  const auto read = [&](const std::string& text) {
    // Set only after Parse returns, so a text on which it throws leaves the result null.
    file = &AllFiles.emplace_back(EventBalanceStore::Parse(text));
  };
  const DocumentCopies copies = EventBalanceStore::CopiesOf(balanceKey);
  Engine::Guarded(copies.Resource, [&] {
    if (copies.ReadStored(read)) return;
    if (const auto text = copies.BuiltInText()) read(*text);
  });
  return file;
}

File* FindFile(std::string_view balanceKey) {
  // At an event, the floor asks for the same one hundreds of times in a frame.
  static std::uint32_t lastPosition = 0;
  if (File* const* known = CurrentFiles.Find(balanceKey, lastPosition)) return *known;
  File* file = ReadLocalCopy(balanceKey);
  // A missing file is remembered as null too, so it is not searched for again on every call.
  CurrentFiles.Set(balanceKey, file);
  return file;
}

}  // namespace

Engine::Ptr<EventBalanceSetting> EventBalanceStore::Parse(std::string_view json) {
  auto balance = Engine::MakePtr<EventBalanceSetting>();
  Engine::Json::Read(json, *balance, {}, Engine::Json::NullRecords::Dropped);
  return balance;
}

// The key "b1" gives "evBalance_b1", "evBalance_b1_modified" and "Event-Balance/b1".
DocumentCopies EventBalanceStore::CopiesOf(std::string_view balanceKey) {
  const std::string key(balanceKey);
  return {.TextKey = "evBalance_" + key,
          .ModifiedKey = "evBalance_" + key + "_modified",
          .Resource = "Event-Balance/" + key};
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
  // The new file is in place before the two signals, so whoever reacts to them already finds it. A
  // null balance marks the key as having no file, and the local copy is not read until Forget.
  CurrentFiles.Set(balanceKey, balance ? &AllFiles.emplace_back(std::move(balance)) : nullptr);
  RateMarks::SettingsChanged();
  GameEvents::Trigger_GameConfigReloaded();
}

void EventBalanceStore::Forget() {
  // Only the look-up is emptied; the next request for a key reads its local copy again.
  CurrentFiles = {};
  RateMarks::SettingsChanged();
}

}  // namespace Tovra
