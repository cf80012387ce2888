/*
 * Holds for the whole run whether the meeting place is silent, and answers only for addresses that
 * begin with it.
 */
#include "game/Online/ServerPresence.h"

#include "game/Online/ServerSettings.h"

namespace Tovra::ServerPresence {
namespace {

bool IsSilent = false;

}  // namespace

bool IsGoneFrom(std::string_view address) {
  return IsSilent && ServerSettings::MeetsOthers() && address.starts_with(ServerSettings::MeetingPlace());
}

void SetSilent(bool isSilent) { IsSilent = isSilent; }

}  // namespace Tovra::ServerPresence
