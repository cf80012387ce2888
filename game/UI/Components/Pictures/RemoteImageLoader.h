#pragma once

#include <memory>
#include <string>

#include "engine/Routines/RunningRoutine.h"
#include "game/Core/BaseComponent.h"
#include "game/Util/WebPicture.h"

// Of the kit for layouts: docs/layouts.md
namespace Tovra {

// Shows a picture of the web on the image of its object, and the default one until it is there or when it
// cannot be had.
class RemoteImageLoader final : public BaseComponent {
 public:
  // Takes the place of one that is there. None without an image.
  static Engine::Ref<RemoteImageLoader> AddToImage(const Engine::Ref<Engine::Image>& image, std::string url);

  bool IsLoading() const { return _loading.IsRunning(); }
  // Loads it anew.
  void Refresh();

  void Started() override { Refresh(); }
  void Step() override;
  void Fields(Engine::FieldList& f);

  // A PNG file.
  std::string Url;
  const Engine::Sprite* DefaultSprite = nullptr;
  // In degrees a second: it turns while it waits.
  float LoadingSpinSpeed = 0;

 private:
  Engine::Routine<> Load();
  Engine::Image& ImageComponent() const;

  Engine::RoutineHandle _loading;
  std::shared_ptr<const WebPicture> _picture;
};

}  // namespace Tovra
