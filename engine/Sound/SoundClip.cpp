#include "engine/Sound/SoundClip.h"

#include <SDL.h>

#include "engine/Core/Owned.h"
#include "engine/Platform/SdlFailure.h"

namespace Engine {
namespace {

std::string LittleEndian(std::uint32_t number, int byteCount) {
  std::string bytes;
  for (int index = 0; index < byteCount; index++) bytes += static_cast<char>(number >> (8 * index));
  return bytes;
}

std::string Chunk(std::string_view name, const std::string& bytes) {
  return std::string(name) + LittleEndian(bytes.size(), 4) + bytes;
}

}  // namespace

SoundClip SoundClip::FromWave(std::string_view bytes) {
  SDL_AudioSpec format{};
  Uint8* data = nullptr;
  Uint32 size = 0;
  if (!SDL_LoadWAV_RW(SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())), 1, &format, &data,
                      &size)) {
    ThrowSdlFailure("cannot read the sound");
  }
  const Owned<Uint8, SDL_FreeWAV> owned(data);
  if (format.format != AUDIO_S16SYS || format.channels != 1 || size < 2) {
    throw std::runtime_error("the sound is not of 16-bit samples on one channel");
  }
  const auto* const samples = reinterpret_cast<const std::int16_t*>(data);
  return {std::vector(samples, samples + size / 2), format.freq};
}

std::string SoundClip::ToWave() const {
  constexpr int PlainSamples = 1;
  constexpr int Channels = 1;
  const std::string format = LittleEndian(PlainSamples, 2) + LittleEndian(Channels, 2) +
                             LittleEndian(SamplesPerSecond, 4) + LittleEndian(SamplesPerSecond * 2, 4) +
                             LittleEndian(2, 2) + LittleEndian(16, 2);
  std::string data;
  for (const std::int16_t sample : Samples) data += LittleEndian(static_cast<std::uint16_t>(sample), 2);
  return Chunk("RIFF", "WAVE" + Chunk("fmt ", format) + Chunk("data", data));
}

}  // namespace Engine
