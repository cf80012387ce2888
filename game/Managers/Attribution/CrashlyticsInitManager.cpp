/*
 * Connects the engine's error file to the crash report service for as long as the manager lives:
 * creation sets Report as the reader and destruction clears it. Messages that are read go out with
 * the app version, and once boot is complete the player's id is sent as well.
 */
#include "game/Managers/Attribution/CrashlyticsInitManager.h"

#include <string>

#include "engine/Scene/Registration.h"
#include "engine/Storage/ErrorFile.h"
#include "game/Core/BuildInfoManager.h"
#include "game/Core/ServiceLog.h"
#include "game/Managers/Time/CoroutineManager.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedAccount.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<CrashlyticsInitManager> RegisteredCrashlyticsInitManager;

// From any thread. Nothing here logs an error, which would report itself without end.
void Report(std::string_view message) {
  // The view need not outlive this call, so the text is copied before the work is queued.
  CoroutineManager::ExecuteOnMainThread([text = std::string(message)] {
    ServiceLog::Write(OutsideService::CrashReports, "error",
                      {{"app_version", BuildInfoManager::VersionString()}, {"message", text}});
  });
}

}  // namespace

void CrashlyticsInitManager::Created() {
  BaseGameManager::Created();
  if (Engine::ErrorFile::Exists()) Engine::ErrorFile::Current().SetReader(Report);
}

void CrashlyticsInitManager::OnBootupCompleted() {
  if (gameState())
    ServiceLog::Write(OutsideService::CrashReports, "user", {{"playerID", gameState()->Account->PlayerID()}});
}

void CrashlyticsInitManager::Destroyed() {
  if (Engine::ErrorFile::Exists()) Engine::ErrorFile::Current().SetReader({});
}

}  // namespace Tovra
