/*
 * Writes the address of the scripted server into the local config file, or empties the file, and
 * loads it again so that the running game takes up the change.
 */
#include "tools/lab/Screens/Neighbourhood.h"

#include "engine/Application/Application.h"
#include "game/LocalConfig.h"
#include "game/Util/FileHelper.h"
#include "server/Scripted/ScriptedServer.h"

namespace Tools::Lab {

using Tovra::LocalConfig;

void MeetNeighbours(bool areThere) {
  const std::string line = "apiUrl=" + Server::ScriptedServer::Address() + "/api";
  Tovra::FileHelper::WriteAllText(LocalConfig::liveConfigLocalPath, areThere ? line : "");
  LocalConfig::Instance()->Load(Engine::Application::Current().resources(), true);
}

}  // namespace Tools::Lab
