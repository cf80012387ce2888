/*
 * Runs a whole game without a screen as if on a phone: turning it on builds a platform and a game
 * over a folder that outlives both, so a later start finds what an earlier one left there. The
 * date is shared, and passes from the phone that goes off to the next that goes on.
 */
#include "tools/lab/Phone.h"

#include <stdexcept>

#include "engine/Core/Random.h"
#include "engine/Input/ScriptedFinger.h"
#include "engine/Interface/TextField.h"
#include "engine/Scene/Search.h"
#include "engine/Scene/World.h"
#include "game/Boot/PreloaderScene.h"
#include "game/Managers/Inbox/OutsideLinks.h"
#include "game/UI/Popup/Screens.h"

namespace Tools::Lab {

Phone::Phone(std::string name, int seed, Server::ScriptedServer& server)
    : _name(std::move(name)), _seed(seed), _server(server) {
  _folder.Write("LiveConfig.txt", "apiUrl=" + Server::ScriptedServer::Address() + "/api");
}

void Phone::TurnOn() {
  const Engine::UtcTime now = _date;
  _platform.emplace().SetUtcNow(now);
  // A new seed for each start, yet the same ones in each run: a phone made with 1 starts with 1,
  // then 2, then 3.
  Engine::Random::Seed(_seed++);
  _game.emplace(*_platform, _folder.Path(), _server.Network, Server::ScriptedServer::Address);
  RunUntil("the game starts", [] { return !Tovra::PreloaderScene::Instance(); });
  _game->RunFor(1);
}

void Phone::TurnOff() {
  // The request makes RunFrame return false in the end, after the frames in which the game can
  // still save.
  _platform->RequestQuit();
  while (_game->RunFrame()) continue;
  Kill();
}

void Phone::Kill() {
  // The clock has to be read before the platform goes, and the game goes before the platform it
  // was built on.
  _date = _platform->UtcNow();
  _game.reset();
  _platform.reset();
}

void Phone::RunFrames(int count) {
  for (int frame = 0; frame < count; frame++) _game->RunFrame();
}

void Phone::RunUntil(const std::string& what, const std::function<bool()>& condition) {
  // The limit is 60 seconds of the platform's clock. A game that quits ends the wait too, and also
  // throws.
  for (const double end = _platform->RealTime() + 60; _platform->RealTime() < end && _game->RunFrame();) {
    if (condition()) return;
  }
  throw std::runtime_error(_name + " waits in vain until " + what);
}

void Phone::Tap(std::string_view path) {
  Touch(path);
  _game->RunFor(0.5);
}

void Phone::Touch(std::string_view path) {
  RunUntil(std::string(path) + " is there", [&] { return bool(TryFind(path)); });
  // What has just opened takes no touch.
  _game->RunFor(0.5);
  // Looked up again, as the frames since the wait may have replaced the object.
  Engine::ScriptedFinger(*_platform, Engine::Application::Current()).Tap(*TryFind(path));
}

void Phone::Type(std::string_view path, std::string_view text) {
  RunUntil(std::string(path) + " is there", [&] { return bool(TryFind(path)); });
  Engine::FindOn<Engine::TextField>(*TryFind(path))->SetText(text);
}

void Phone::OpenLink(std::string_view link) { Tovra::OutsideLinks::Leave(_folder.Path(), link); }

void Phone::Close() {
  Tovra::Screens::HideAll();
  _game->RunFor(0.5);
}

Engine::Ref<Engine::SceneObject> Phone::TryFind(std::string_view path) {
  return Engine::FindByPath(Engine::World::Current().Root(), path);
}

}  // namespace Tools::Lab
