#include "engine/Sound/SoundClip.h"

#include <SDL.h>

#include "engine/Core/Owned.h"
#include "engine/Platform/SdlFailure.h"

namespace Engine {
namespace {

// Other programs pass over this chunk.
constexpr std::string_view PartsName = "part";
// Behind the file's name and its format.
constexpr std::size_t PartsPlace = 36;

std::string LittleEndian(std::uint32_t number, int byteCount) {
  std::string bytes;
  for (int index = 0; index < byteCount; index++) bytes += static_cast<char>(number >> (8 * index));
  return bytes;
}

std::uint32_t NumberAt(std::string_view bytes, std::size_t place) {
  std::uint32_t number = 0;
  for (int index = 0; index < 4; index++)
    number |= static_cast<std::uint32_t>(static_cast<unsigned char>(bytes.at(place + index))) << (8 * index);
  return number;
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
  SoundClip clip{std::vector(samples, samples + size / 2), format.freq};
  if (bytes.substr(PartsPlace, 4) == PartsName) {
    clip.PartLength = NumberAt(bytes, PartsPlace + 8);
    clip.PartCount = static_cast<int>(NumberAt(bytes, PartsPlace + 12));
    const std::size_t each = clip.PartCount > 0 ? clip.Samples.size() / clip.PartCount : 0;
    if (clip.PartLength == 0 || clip.PartLength >= each)
      throw std::runtime_error("the sound's parts are damaged");
  }
  return clip;
}

std::string SoundClip::ToWave() const {
  constexpr int PlainSamples = 1;
  constexpr int Channels = 1;
  const std::string format = LittleEndian(PlainSamples, 2) + LittleEndian(Channels, 2) +
                             LittleEndian(SamplesPerSecond, 4) + LittleEndian(SamplesPerSecond * 2, 4) +
                             LittleEndian(2, 2) + LittleEndian(16, 2);
  const std::string parts =
      PartCount > 0 ? Chunk(PartsName, LittleEndian(PartLength, 4) + LittleEndian(PartCount, 4)) : "";
  std::string data;
  for (const std::int16_t sample : Samples) data += LittleEndian(static_cast<std::uint16_t>(sample), 2);
  return Chunk("RIFF", "WAVE" + Chunk("fmt ", format) + parts + Chunk("data", data));
}

}  // namespace Engine
