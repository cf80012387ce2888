#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <vector>

#include "bench/samples/PlayedGame.h"
#include "bench/samples/ScriptedAds.h"
#include "bench/samples/ScriptedConsent.h"
#include "engine/Core/Arguments.h"
#include "engine/Input/ScriptedFinger.h"

namespace Tools::Lab {

// A recorded player at the real game. README.md beside this file has the form of a recording.
class Session {
 public:
  using Verb = void (*)(Session&, Engine::Arguments&);

  // A constant of this type adds a verb to the recordings.
  struct Registration {
    Registration(std::string name, Verb verb);
  };

  // Without a folder no pictures are drawn.
  Session(Engine::PixelSize screen, std::filesystem::path pictureFolder);

  // Throws when there is none.
  static Engine::SceneObject& Find(std::string_view path);
  static Engine::Ref<Engine::SceneObject> TryFind(std::string_view path);
  static double TakeNumber(Engine::Arguments& arguments, std::string_view meaning);

  // Two numbers from the middle of the screen, or a path, whose object is brought into view first.
  Engine::Vector2 TakePoint(Engine::Arguments& arguments);
  // Throws, naming the line, when one of them fails or leaves an error in the log.
  void Play(const std::string& recording);
  // Throws the first one that the game has reported.
  void ExpectNoErrors() const { ExpectNoErrors(played); }
  static void ExpectNoErrors(const ::Bench::PlayedGame& played);
  void Shoot(const std::string& name);

  ::Bench::PlayedGame played;
  std::vector<Engine::ScriptedFinger> Fingers;
  // Serves in place of the game's own network once a recording has asked for trouble.
  std::optional<::Bench::ScriptedAds> badAds;
  // Of a region whose law asks for the player's, once a recording has moved there.
  std::optional<::Bench::ScriptedConsent> consent;
  // Lasts as long as the session, for what verbs subscribe to.
  Engine::Lifetime lifetime;

 private:
  void PlayLine(const std::string& line);

  std::filesystem::path _pictureFolder;
  int _pictureCount = 0;
};

}  // namespace Tools::Lab
