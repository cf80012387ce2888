/*
 * Logs each distinct message once per configuration document, by remembering those already logged.
 */
#include "game/Setting/ReportOnce.h"

#include <set>
#include <string>
#include <utility>

#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/GameConfigData.h"

namespace Tovra {

void ReportOnce(std::string_view message) {
  // std::less<> lets contains search by string_view without building a string.
  static std::set<std::string, std::less<>> reported;
  static int reportedFor = 0;
  const int document = GameConfigData::CurrentData()->Number();
  // Stores the new number and compares the old one; a changed document makes every message
  // reportable again.
  if (std::exchange(reportedFor, document) != document) reported.clear();
  if (reported.contains(message)) return;
  reported.emplace(message);
  Quelmar::Dev::LogError(message);
}

}  // namespace Tovra
