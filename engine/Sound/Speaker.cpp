/*
 * Opens the default sound output, for which SDL calls the mixer on a thread of its own, so the
 * mixer must outlive the speaker.
 */
#include "engine/Sound/Speaker.h"

#include <SDL.h>

#include "engine/Platform/SdlFailure.h"
#include "engine/Sound/Mixer.h"

namespace Engine {

Speaker::Speaker(Mixer& mixer) {
  if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0) ThrowSdlFailure("cannot start the sound system");
  const auto fill = [](void* source, Uint8* bytes, int size) {
    // The size is in bytes: 1024 samples on one channel come as 4096 bytes, and give the mixer
    // 1024 floats.
    static_cast<Mixer*>(source)->Mix({reinterpret_cast<float*>(bytes), size / sizeof(float)});
  };
  const SDL_AudioSpec format{.freq = Mixer::SamplesPerSecond,
                             .format = AUDIO_F32SYS,
                             .channels = 1,
                             .samples = 1024,
                             .callback = fill,
                             .userdata = &mixer};
  _device = SDL_OpenAudioDevice(nullptr, 0, &format, nullptr, 0);
  if (_device == 0) {
    // Copied first, since ending the subsystem may change SDL's error text. No destructor runs
    // after a throw from here, so the subsystem is ended by hand.
    const std::string reason = SDL_GetError();
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
    throw std::runtime_error("cannot open the sound output: " + reason);
  }
  // SDL opens a device paused.
  SetPaused(false);
}

Speaker::~Speaker() {
  SDL_CloseAudioDevice(_device);
  SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

bool Speaker::IsAnyListed() {
  if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0) return false;
  const bool isListed = SDL_GetNumAudioDevices(0) > 0;
  SDL_QuitSubSystem(SDL_INIT_AUDIO);
  return isListed;
}

void Speaker::SetPaused(bool isPaused) { SDL_PauseAudioDevice(_device, isPaused); }

bool Speaker::IsCutOff() const { return SDL_GetAudioDeviceStatus(_device) == SDL_AUDIO_STOPPED; }

}  // namespace Engine
