#pragma once

#include "game/Setting/Check/BalanceFiles.h"
#include "game/Setting/Check/Document.h"
#include "game/Setting/Event/EventBalanceSetting.h"
#include "game/Setting/Event/EventSetting.h"

namespace Tovra::Check {

// The balance file of an event under check. Its paths begin with the balance key: "spring.plots[0]".
struct Balance : Place {
  // The files that the event may play with: its own and that of its test group. One that is missing or cannot
  // be read is reported and left out.
  static std::vector<Balance> OfEvent(const Place& root, const Row<EventSetting>& event,
                                      const BalanceFiles& files);

  const EventBalanceSetting* operator->() const { return &File; }
  const EventKind& Kind() const { return EventKind::Of(File.EventType); }
  // An absent list and an empty one read alike, but some rules tell them apart.
  bool Has(std::string_view key) const;

  std::string EventKey;
  std::string Key;
  EventBalanceSetting File;
  std::string ManagerVisualKey;
  Ids PresentKeys;
  std::vector<std::string> UnknownKeys;
};

// The rules of the event validator: a file's lists, and what they refer to.
void CheckReferences(const Document& document, const Balance& balance);
void CheckEventSkills(const Document& document, const Balance& balance);
// What the event is played with.
void CheckEventContents(const Document& document, const Balance& balance);

}  // namespace Tovra::Check
