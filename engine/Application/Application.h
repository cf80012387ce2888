#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/Core/Event.h"
#include "engine/Core/Sole.h"
#include "engine/Forward.h"
#include "engine/Platform/AppEvent.h"
#include "engine/Storage/Resources.h"

namespace Engine {

class Transport;

// The whole engine on a platform: it owns the services and runs them, frame by frame, in their order.
class Application : public Sole<Application> {
 public:
  struct Settings {
    Resources resources = Resources::BuiltIn();
    // Back to front.
    std::vector<std::string> SortingLayers{"Default"};
    // In the order of their indexes. The first one is open in the first frame.
    std::vector<std::string> SceneNames;
    // It outlives the application. Without one there is no network.
    Transport* transport = nullptr;
  };

  Application(Platform& platform, Settings settings);
  // Destroys every object first, so that each takes its leave while all services still stand.
  ~Application();

  const Resources& resources() const;
  // What the last frame drew.
  const DrawList& Drawing() const;

  // False, and nothing is run, once the player has quit.
  bool RunFrame();
  // Ends early when the player quits.
  void RunFor(double seconds);
  // The world as it stands now.
  Picture Capture();

  // Raised at the start of a frame for each thing that the system told.
  Event<AppEvent> OnAppEvent;

 private:
  struct Services;

  void Draw();
  void CoverRest();

  Platform& _platform;
  std::unique_ptr<Services> _services;
};

}  // namespace Engine
