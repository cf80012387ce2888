/*
 * Puts replaceable files in front of the usual test server and counts how often the game reloads
 * its configuration. A test hands a file to Serve, lets the game run, for instance with
 * PauseAndResume, and then reads the requests made with TakeRequests. WorldNamed produces a
 * configuration that can be told apart by its id, which CurrentWorldName reads back from the
 * running game.
 */
#include "tests/support/DownloadTest.h"

#include "engine/Layouts/Scenes.h"
#include "engine/Records/Json.h"
#include "engine/Records/JsonValue.h"
#include "game/Boot/PreloaderScene.h"
#include "game/Core/Events/AppEvents.h"
#include "game/Setting/GameConfigData.h"
#include "game/Setting/ResourceDataManager.h"

using namespace Tovra;

DownloadTest::DownloadTest() {
  // The former server is captured before it is replaced, so other addresses still reach it. If
  // several parts match, the first in alphabetical order wins.
  server.Network.Server = [this, usual = server.Network.Server](const Engine::HttpRequest& request) {
    for (const auto& [urlPart, file] : _files) {
      if (request.Url.find(urlPart) != std::string::npos) return file;
    }
    return usual(request);
  };
  GameEvents::OnGameConfigReloaded.Subscribe(_listener, [this] { reloads++; });
}

DownloadTest::~DownloadTest() {
  preferences.DeleteAll();
  PreloaderScene::Restart();
  Engine::Scenes::Current().Advance();
}

std::string DownloadTest::WorldNamed(std::string_view id, std::string_view events) {
  using Engine::JsonValue;
  using Members = Engine::OrderedMap<std::string, JsonValue>;
  auto document = Engine::Json::Parse<Engine::OrderedMap<std::string, Members>>(
      ResourceDataManager::LoadText("Config/LocalGameConfig"));
  Members& settings = *document.Find("Settings");
  // The id is put between quotes without escaping, so it may contain no quote or backslash.
  settings.Set("settingID", Engine::Json::Parse<JsonValue>('"' + std::string(id) + '"'));
  settings.Set("events", Engine::Json::Parse<JsonValue>(events));
  return Engine::Json::Write(document);
}

const std::string& DownloadTest::CurrentWorldName() {
  return GameConfigData::CurrentData()->Settings.SettingID;
}

void DownloadTest::Serve(const std::string& urlPart, std::string body, std::string lastModified) {
  _files[urlPart] = {.Status = 200, .Body = std::move(body), .LastModified = std::move(lastModified)};
}

std::string DownloadTest::TakeRequests(std::string_view urlPart) {
  std::string methods;
  // Matching requests are removed while they are noted, so the next call reports newer ones; those
  // for other addresses stay.
  std::erase_if(server.Network.Requests, [&](const Engine::HttpRequest& request) {
    if (request.Url.find(urlPart) == std::string::npos) return false;
    methods += request.Method == Engine::HttpMethod::Head  ? "HEAD "
               : request.Method == Engine::HttpMethod::Get ? "GET "
                                                           : "POST ";
    return true;
  });
  return methods;
}

void DownloadTest::PauseAndResume() {
  platform.Events().Pause();
  RunFrames();
  platform.Events().Resume();
  RunFrames(10);
}
