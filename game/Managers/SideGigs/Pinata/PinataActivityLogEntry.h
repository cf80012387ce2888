#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "engine/Records/Ptr.h"
#include "game/Setting/Forward.h"

namespace Tovra {

enum class EPinataActivityLogEntryType {
  // What somebody's hits of one visit have brought.
  CandyCollect,
  // Of which the others may grab some candy.
  PinataBust,
  // No server tells of these two yet.
  GoldenBat,
  TeamReward
};

// Why the player gets no candy from somebody's burst.
enum class EPinataGrabRefusal { Unknown, Full, AlreadyGrabbed, OwnEntry, NotGrabbable, UnknownEntry };

// Something that the team has done.
struct PinataActivityLogEntry {
  std::optional<EPinataGrabRefusal> GetCollectRefusal() const {
    if (Type != EPinataActivityLogEntryType::PinataBust) return EPinataGrabRefusal::NotGrabbable;
    if (IsOwn) return EPinataGrabRefusal::OwnEntry;
    if (Mine >= Cap) return EPinataGrabRefusal::AlreadyGrabbed;
    if (CollectedCount >= Slots) return EPinataGrabRefusal::Full;
    return {};
  }
  bool CanCollect() const { return !GetCollectRefusal(); }

  std::string EntryId;
  std::string PlayerId;
  std::string Nickname;
  std::string Avatar;
  std::int64_t Timestamp = 0;
  EPinataActivityLogEntryType Type = EPinataActivityLogEntryType::CandyCollect;
  // All the candy of a visit.
  std::int64_t Amount = 0;
  bool IsOwn = false;
  // The rest is for a burst. Missing for a pinata that the configuration has dropped.
  Engine::Ptr<PinataSideGigStatsGameSettings> Pinata;
  int CollectedCount = 0;
  int Slots = 0;
  int AmountPerCollect = 0;
  // How often one player may grab, and how often this one has.
  int Cap = 0;
  int Mine = 0;
};

// Without a refusal and without candy, the server has not answered.
struct PinataGrabResult {
  bool Granted = false;
  int Amount = 0;
  // The player's first, second and so on from that burst.
  int CollectNumber = 0;
  std::optional<EPinataGrabRefusal> Refusal;
};

}  // namespace Tovra
