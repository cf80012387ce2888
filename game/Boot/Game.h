#pragma once

#include <filesystem>
#include <optional>

#include "engine/Application/Application.h"
#include "engine/Routines/RunningRoutine.h"
#include "engine/Storage/DataFolder.h"
#include "engine/Storage/ErrorFile.h"
#include "engine/Storage/PreferenceFiles.h"
#include "engine/Storage/Preferences.h"
#include "game/Boot/ClosedPresentation.h"
#include "game/Core/ServiceLog.h"
#include "game/Online/ServerSettings.h"
#include "game/Online/Whereabouts.h"
#include "game/Saving/BackupFile.h"

namespace Tovra {

// The whole game on one platform: what players, lab and the tests all start.
class Game {
 public:
  // All that lasts from one start to the next lies in the folder. Throws while another game uses it. The
  // transport outlives the game.
  Game(Engine::Platform& platform, const std::filesystem::path& dataFolder, Engine::Transport& transport,
       ServerSettings::OwnServer ownServer);

  // Another program plays the game of that folder.
  static bool IsRunningIn(const std::filesystem::path& dataFolder);
  // The game's resources, sorting layers and scenes.
  static Engine::Application::Settings EngineSettings(Engine::Transport* transport = nullptr);

  // False, and nothing is run, once the player has quit.
  bool RunFrame() { return _application.RunFrame(); }
  // Ends early when the player quits.
  void RunFor(double seconds) { _application.RunFor(seconds); }
  Engine::Picture Capture();
  // As quitting does, for a program that ends without another frame. All is on the disk then.
  void SaveAtOnce();

 private:
  // What lies where the player plays.
  struct Place {
    explicit Place(const Whereabouts& whereabouts);

    // While he is away, no other game may begin there.
    std::optional<Engine::PreferenceFiles> LockedHome;
    Engine::DataFolder Folder;
    Engine::Preferences Preferences;
    BackupFile Backup;
  };

  Engine::Routine<> RestartAfterFrame();
  void ChangePlace();
  void BeginStart(bool isFirstOfRun);
  Engine::Routine<> AwaitStay();
  void NoteStay();

  Whereabouts _whereabouts;
  Engine::ErrorFile _errorFile;
  ServiceLog _serviceLog;
  std::optional<Place> _place;
  ServerSettings _serverSettings;
  ClosedPresentation _closedPresentation;
  Engine::Application _application;
  Engine::RoutineHandle _stay;
  bool _isOnFloor = false;
  Engine::Lifetime _lifetime;
};

}  // namespace Tovra
