/*
 * Builds the team's activity log from server pages and lets the player grab candy from bursts.
 * ApplyServerLog starts a reading: pages go into _readEntries, and TryFetchNextPage asks for more
 * until there are enough entries, while ShowRead copies them to _cachedEntries, which
 * HasCollectableBustEntries reads. Collect sends a grab and writes the answer into both lists.
 * _pageRequestId ties each page's reply to its reading.
 */
#include "game/Managers/SideGigs/Pinata/PinataSideGigActivityLogSubController.h"

#include <algorithm>

#include "game/Core/PlayedGame.h"
#include "game/Managers/SideGigs/Pinata/PinataSideGigSetting.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/Features/PinataSideGigStatsGameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedAccount.h"

namespace Tovra {
namespace {

using enum EPinataActivityLogEntryType;

// Needs a loaded game: neither the state nor its account is checked.
std::string PlayerId() { return PlayedGame::State()->Account->PlayerID(); }

std::vector<std::string> AllowedTypes() {
  // A configured list replaces the default of both types; it does not add to it.
  const std::vector<std::string>& configured = GameSettingsManager::Defaults().PinataLogEntryTypes;
  if (!configured.empty()) return configured;
  return {std::string(SideGigLogEntryResponse::ObjectiveType),
          std::string(SideGigLogEntryResponse::ScoreType)};
}

EPinataGrabRefusal RefusalFor(const Engine::Ptr<SideGigGrabResponse>& reply) {
  // A rejection without a reply is treated as error code None and ends as Unknown.
  switch (reply ? reply->ErrorCode : ESideGigErrorCode::None) {
    case ESideGigErrorCode::UnknownEntry:
      return EPinataGrabRefusal::UnknownEntry;
    case ESideGigErrorCode::NotGrabbable:
      return EPinataGrabRefusal::NotGrabbable;
    case ESideGigErrorCode::OwnEntry:
      return EPinataGrabRefusal::OwnEntry;
    case ESideGigErrorCode::AlreadyGrabbed:
      return EPinataGrabRefusal::AlreadyGrabbed;
    case ESideGigErrorCode::EntryFull:
      return EPinataGrabRefusal::Full;
    default:
      return EPinataGrabRefusal::Unknown;
  }
}

// Changes the entry so that GetCollectRefusal gives a refusal by itself from now on: with a Cap of
// 3, AlreadyGrabbed sets Mine to 3. The other refusals leave the entry as it is.
void Learn(PinataActivityLogEntry& entry, EPinataGrabRefusal refusal) {
  if (refusal == EPinataGrabRefusal::OwnEntry) entry.IsOwn = true;
  if (refusal == EPinataGrabRefusal::AlreadyGrabbed) entry.Mine = entry.Cap;
  if (refusal == EPinataGrabRefusal::Full) entry.CollectedCount = entry.Slots;
}

void Learn(PinataActivityLogEntry& entry, const SideGigGrabResponse& reply) {
  // A number that the reply leaves out keeps its old value.
  entry.CollectedCount = reply.Counter.value_or(entry.CollectedCount);
  entry.Slots = reply.Slots.value_or(entry.Slots);
  entry.Mine = reply.Mine.value_or(entry.Mine);
}

}  // namespace

bool PinataSideGigActivityLogSubController::HasCollectableBustEntries() const {
  return std::ranges::any_of(_cachedEntries, &PinataActivityLogEntry::CanCollect);
}

void PinataSideGigActivityLogSubController::ApplyServerLog(const SideGigLogPage& page,
                                                           std::string_view nextCursor) {
  // Makes replies to the previous reading's requests stale, so their pages cannot mix with this
  // one's.
  _pageRequestId++;
  _extraPagesFetched = 0;
  _readEntries.clear();
  // Must be cleared along with _readEntries, since it holds indices into it.
  _scoreGroups.clear();
  Append(page);
  TryFetchNextPage(nextCursor);
}

void PinataSideGigActivityLogSubController::Append(const SideGigLogPage& page) {
  const std::vector<std::string> allowed = AllowedTypes();
  for (const auto& row : page) {
    if (!row || row->EntryId.empty() || std::ranges::count(allowed, row->Type) == 0) continue;
    if (row->Type == SideGigLogEntryResponse::ScoreType) AddScore(*row);
    // There is nothing to grab from the player's own.
    if (row->Type == SideGigLogEntryResponse::ObjectiveType && row->PlayerId != PlayerId()) AppendBust(*row);
  }
}

void PinataSideGigActivityLogSubController::AppendBust(const SideGigLogEntryResponse& row) {
  PinataActivityLogEntry& entry = AppendEntry(row);
  entry.Type = PinataBust;
  entry.CollectedCount = row.GrabCount;
  entry.Slots = row.GrabSlots;
  entry.AmountPerCollect = row.GrabAmount;
  entry.Cap = row.GrabCap;
  entry.Mine = row.GetGrabCount(PlayerId());
  const auto pinata = std::ranges::find_if(
      _setting.Pinatas, [&row](const auto& candidate) { return candidate->Key == row.ObjectiveId; });
  // Otherwise Pinata stays null, and the entry is kept.
  if (pinata != _setting.Pinatas.end()) entry.Pinata = *pinata;
}

void PinataSideGigActivityLogSubController::AddScore(const SideGigLogEntryResponse& row) {
  // Rows of one player and session make one entry: amounts of 5 and 3 become 8, under the id and
  // time of the row read first. A row without a session has an empty group, which is not stored,
  // so it gets its own entry.
  const std::string group = row.SessionId.empty() ? "" : row.PlayerId + "|" + row.SessionId;
  const auto known = _scoreGroups.find(group);
  if (known != _scoreGroups.end()) {
    _readEntries[known->second].Amount += row.Amount;
    return;
  }
  // The size before appending is the new entry's index. An index stays right when the vector moves
  // its elements, where a pointer would not.
  if (!group.empty()) _scoreGroups[group] = _readEntries.size();
  AppendEntry(row).Amount = row.Amount;
}

// The reference holds until the next entry is appended, so callers must fill it in at once. Type
// stays CandyCollect unless the caller sets it.
PinataActivityLogEntry& PinataSideGigActivityLogSubController::AppendEntry(
    const SideGigLogEntryResponse& row) {
  PinataActivityLogEntry& entry = _readEntries.emplace_back();
  entry.EntryId = row.EntryId;
  entry.PlayerId = row.PlayerId;
  entry.Nickname = row.Nickname;
  entry.Avatar = row.Avatar;
  entry.Timestamp = row.Ts;
  entry.IsOwn = row.PlayerId == PlayerId();
  return entry;
}

bool PinataSideGigActivityLogSubController::HasEnoughEntries() const {
  const std::vector<std::string> allowed = AllowedTypes();
  const auto hasEnough = [&](std::string_view text, EPinataActivityLogEntryType type) {
    // A type that is not allowed counts as enough, or pages would be fetched in vain for entries
    // that Append drops. Merged scores count once, and the player's own bursts not at all.
    return std::ranges::count(allowed, text) == 0 ||
           std::ranges::count(_readEntries, type, &PinataActivityLogEntry::Type) >=
               GameSettingsManager::Defaults().PinataLogMinEntriesPerType;
  };
  return hasEnough(SideGigLogEntryResponse::ObjectiveType, PinataBust) &&
         hasEnough(SideGigLogEntryResponse::ScoreType, CandyCollect);
}

// Calls itself from the reply, one page at a time. With PinataLogMaxExtraPages at 2, at most two
// pages follow the first.
void PinataSideGigActivityLogSubController::TryFetchNextPage(std::string_view cursor) {
  if (cursor.empty() || _extraPagesFetched >= GameSettingsManager::Defaults().PinataLogMaxExtraPages ||
      HasEnoughEntries())
    return ShowRead(true);
  ShowRead(false);
  _extraPagesFetched++;
  SideGigApi::State(*this, _sideGigId, cursor,
                    [this, request = _pageRequestId](const auto& room, ESideGigApiFailure failure) {
                      if (request != _pageRequestId) return;
                      const bool isRead = failure == ESideGigApiFailure::None;
                      if (isRead) Append(room->LogPage);
                      // A failed request passes an empty cursor, which ends the reading and shows
                      // what has been read so far.
                      TryFetchNextPage(isRead ? room->NextCursor : "");
                      _onEntriesChanged();
                    });
}

void PinataSideGigActivityLogSubController::ShowRead(bool isAll) {
  // While pages are still coming, a shorter list does not replace a longer one: with 12 shown and
  // 5 read, the 12 stay. The finished reading replaces them whatever its size.
  if (isAll || _readEntries.size() >= _cachedEntries.size()) _cachedEntries = _readEntries;
}

// The two lists hold separate copies of an entry, so up to two pointers come back, the shown one
// first. They are valid only until either list changes.
std::vector<PinataActivityLogEntry*> PinataSideGigActivityLogSubController::Find(std::string_view entryId) {
  std::vector<PinataActivityLogEntry*> found;
  for (auto* entries : {&_cachedEntries, &_readEntries}) {
    const auto entry = std::ranges::find(*entries, entryId, &PinataActivityLogEntry::EntryId);
    if (entry != entries->end()) found.push_back(&*entry);
  }
  return found;
}

void PinataSideGigActivityLogSubController::Collect(std::string_view entryId, const OnGrab& onResult) {
  // An unknown entry, or one whose grab is still under way, is answered at once with an empty
  // result and no request.
  if (Find(entryId).empty() || IsCollecting(entryId)) return onResult(nullptr, {});
  _collectingEntryIds.emplace(entryId);
  SideGigApi::Grab(
      *this, _sideGigId, entryId,
      [this, id = std::string(entryId), onResult](const auto& reply, ESideGigApiFailure failure) {
        // Comes before onResult, so that whoever reacts to the result finds the entry no longer
        // collecting.
        _collectingEntryIds.erase(id);
        if (failure == ESideGigApiFailure::NoResponse) return onResult(nullptr, {});
        // The log may have begun anew meanwhile.
        const std::vector<PinataActivityLogEntry*> entries = Find(id);
        PinataGrabResult result;
        if (failure == ESideGigApiFailure::Rejected) {
          result.Refusal = RefusalFor(reply);
          // Both copies learn, or a reading that finishes later would bring the old numbers back.
          for (auto* entry : entries) Learn(*entry, *result.Refusal);
          return onResult(reply, result);
        }
        for (auto* entry : entries) Learn(*entry, *reply);
        result.Granted = true;
        result.Amount = reply->Granted;
        // Without a count in the reply the entry's own is used, or 0 if the entry has left both
        // lists.
        result.CollectNumber = reply->Mine.value_or(entries.empty() ? 0 : entries[0]->Mine);
        onResult(reply, result);
      });
}

}  // namespace Tovra
