#pragma once

#include <map>

#include "game/Setting/DocumentCopies.h"
#include "tests/support/GameTest.h"

// The real game with a content server whose files the test can replace.
class DownloadTest : public GameTest {
 protected:
  using Fault = Engine::ScriptedTransport::Fault;

  DownloadTest();
  // The next test begins with the built-in documents.
  ~DownloadTest() override;

  // The shipped world under that "settingID", with these events.
  static std::string WorldNamed(std::string_view id, std::string_view events = "[]");
  static const std::string& CurrentWorldName();

  // For every address that holds the part.
  void Serve(const std::string& urlPart, std::string body, std::string lastModified = "Monday");
  // The methods of the requests since the last call whose address holds the part, such as "HEAD GET ".
  std::string TakeRequests(std::string_view urlPart);
  void PauseAndResume();

  const Tovra::DocumentCopies storedWorld{"ConfigData", "ConfigDataModified", "Config/LocalGameConfig"};
  Engine::Preferences& preferences = Engine::Preferences::Current();
  int reloads = 0;

 private:
  std::map<std::string, Engine::HttpResponse> _files;
  Engine::Lifetime _listener;
};
