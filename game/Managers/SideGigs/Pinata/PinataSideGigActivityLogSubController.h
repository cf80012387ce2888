#pragma once

#include <functional>
#include <map>
#include <set>
#include <string>
#include <vector>

#include "engine/Core/Mortal.h"
#include "game/Managers/SideGigs/Pinata/PinataActivityLogEntry.h"
#include "game/Managers/SideGigs/SideGigApi.h"

namespace Tovra {

struct PinataSideGigSetting;

// What the team has done lately, as the server tells it, and the candy that the player grabs from it.
class PinataSideGigActivityLogSubController final : public Engine::Mortal {
 public:
  // Without a reply where the server has not answered.
  using OnGrab =
      std::function<void(const Engine::Ptr<SideGigGrabResponse>& reply, const PinataGrabResult& result)>;

  PinataSideGigActivityLogSubController(std::string_view sideGigId, const PinataSideGigSetting& setting,
                                        std::function<void()> onEntriesChanged)
      : _sideGigId(sideGigId), _setting(setting), _onEntriesChanged(std::move(onEntriesChanged)) {}

  const std::vector<PinataActivityLogEntry>& GetCachedEntries() const { return _cachedEntries; }
  bool HasCollectableBustEntries() const;
  bool IsCollecting(std::string_view entryId) const { return _collectingEntryIds.contains(entryId); }

  // Begins anew, and reads on until there are enough entries of each type. What was known stays until then,
  // so that nothing leaves under the player's finger.
  void ApplyServerLog(const SideGigLogPage& page, std::string_view nextCursor);
  void Collect(std::string_view entryId, const OnGrab& onResult);

 private:
  void Append(const SideGigLogPage& page);
  void AppendBust(const SideGigLogEntryResponse& row);
  void AddScore(const SideGigLogEntryResponse& row);
  PinataActivityLogEntry& AppendEntry(const SideGigLogEntryResponse& row);
  bool HasEnoughEntries() const;
  void TryFetchNextPage(std::string_view cursor);
  void ShowRead(bool isAll);
  std::vector<PinataActivityLogEntry*> Find(std::string_view entryId);

  const std::string _sideGigId;
  const PinataSideGigSetting& _setting;
  const std::function<void()> _onEntriesChanged;
  std::vector<PinataActivityLogEntry> _cachedEntries;
  std::vector<PinataActivityLogEntry> _readEntries;
  std::set<std::string, std::less<>> _collectingEntryIds;
  // By player and session: the position of the entry that gathers those hits.
  std::map<std::string, std::size_t> _scoreGroups;
  // Pages that were asked for before the log began anew come too late.
  int _pageRequestId = 0;
  int _extraPagesFetched = 0;
};

}  // namespace Tovra
