#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "engine/Platform/HeadlessPlatform.h"
#include "engine/Scene/SceneObject.h"
#include "engine/Storage/TemporaryFolder.h"
#include "game/Boot/Game.h"
#include "server/Scripted/ScriptedServer.h"

namespace Tools::Lab {

// Somebody's phone. One of them runs at a time, as there is one game in a program, and all share a server and
// the time.
class Phone {
 public:
  Phone(std::string name, int seed, Server::ScriptedServer& server);
  // It has a game that has yet to hear of the server, which is to be on its own until then.
  void ForgetServer() { _folder.Write("LiveConfig.txt", ""); }
  // In a mail or a chat.
  void OpenLink(std::string_view link);

  // For all phones, while none is on.
  static void SetDate(Engine::UtcTime date) { _date = date; }

  // Up to the first frame without the boot screen.
  void TurnOn();
  void TurnOff();
  // The game has no time to save.
  void Kill();

  void RunFor(double seconds) { _game->RunFor(seconds); }
  void RunFrames(int count);
  void JumpClock(double seconds) { _platform->JumpClock(seconds); }
  void RunUntil(const std::string& what, const std::function<bool()>& condition);
  void Tap(std::string_view path);
  // The same, up to the frame in which the finger leaves.
  void Touch(std::string_view path);
  void Type(std::string_view path, std::string_view text);
  void Close();

  const std::string& Name() const { return _name; }

 private:
  static Engine::Ref<Engine::SceneObject> TryFind(std::string_view path);

  static inline Engine::UtcTime _date = Engine::HeadlessPlatform::DefaultStart;

  std::string _name;
  int _seed;
  Server::ScriptedServer& _server;
  Engine::TemporaryFolder _folder;
  std::optional<Engine::HeadlessPlatform> _platform;
  std::optional<Tovra::Game> _game;
};

}  // namespace Tools::Lab
