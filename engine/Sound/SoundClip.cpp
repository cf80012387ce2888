/*
 * Converts clips from and to FLAC in memory, through the callbacks of libFLAC. For reading, Feed
 * supplies the bytes, Take collects the samples, TakeParts the parts' length and number, and
 * NoteDamage any error; they share one Reading, which FromFlac checks at the end. For writing,
 * ToFlac sets up the encoder and Append gathers its output in a string. Sounds must have 16-bit
 * samples on one channel.
 */
#include "engine/Sound/SoundClip.h"

#include <FLAC/metadata.h>
#include <FLAC/stream_decoder.h>
#include <FLAC/stream_encoder.h>

#include <algorithm>
#include <array>
#include <cstring>
#include <stdexcept>

#include "engine/Core/Owned.h"

namespace Engine {
namespace {

// Other programs pass over this block. It holds the parts' length and number.
constexpr std::array<FLAC__byte, 4> PartsName{'p', 'a', 'r', 't'};
constexpr unsigned BitsPerSample = 16;

// Passed to the decoder's callbacks as their user pointer. Left shrinks as the decoder takes
// bytes, the clip grows, and damage once noted stays.
struct Reading {
  std::string_view Left;
  SoundClip Clip;
  bool IsDamaged = false;
};

// The size comes in as the room in the buffer and goes out as the number of bytes copied. None
// copied means the end.
FLAC__StreamDecoderReadStatus Feed(const FLAC__StreamDecoder*, FLAC__byte buffer[], size_t* size,
                                   void* user) {
  Reading& reading = *static_cast<Reading*>(user);
  *size = reading.Left.copy(reinterpret_cast<char*>(buffer), *size);
  reading.Left.remove_prefix(*size);
  return *size > 0 ? FLAC__STREAM_DECODER_READ_STATUS_CONTINUE
                   : FLAC__STREAM_DECODER_READ_STATUS_END_OF_STREAM;
}

FLAC__StreamDecoderWriteStatus Take(const FLAC__StreamDecoder*, const FLAC__Frame* frame,
                                    const FLAC__int32* const channels[], void* user) {
  Reading& reading = *static_cast<Reading*>(user);
  const FLAC__FrameHeader& header = frame->header;
  // Checked at each frame, before any of its samples are taken.
  if (header.channels != 1 || header.bits_per_sample != BitsPerSample) {
    reading.IsDamaged = true;
    return FLAC__STREAM_DECODER_WRITE_STATUS_ABORT;
  }
  reading.Clip.SamplesPerSecond = static_cast<int>(header.sample_rate);
  reading.Clip.Samples.insert(reading.Clip.Samples.end(), channels[0], channels[0] + header.blocksize);
  return FLAC__STREAM_DECODER_WRITE_STATUS_CONTINUE;
}

void TakeParts(const FLAC__StreamDecoder*, const FLAC__StreamMetadata* block, void* user) {
  // The length of a block includes its name of four bytes, so it must be 4 + 2 * 4 = 12. Blocks of
  // another type or length are passed over, which leaves the clip without parts.
  constexpr unsigned Size = PartsName.size() + 2 * sizeof(std::uint32_t);
  if (block->type != FLAC__METADATA_TYPE_APPLICATION || block->length != Size) return;
  std::array<std::uint32_t, 2> parts{};
  std::memcpy(parts.data(), block->data.application.data, sizeof(parts));
  SoundClip& clip = static_cast<Reading*>(user)->Clip;
  clip.PartLength = parts[0];
  clip.PartCount = static_cast<int>(parts[1]);
}

// The decoder goes on after such an error and may still report success, so FromFlac needs this
// flag to refuse the sound.
void NoteDamage(const FLAC__StreamDecoder*, FLAC__StreamDecoderErrorStatus, void* user) {
  static_cast<Reading*>(user)->IsDamaged = true;
}

FLAC__StreamEncoderWriteStatus Append(const FLAC__StreamEncoder*, const FLAC__byte bytes[], size_t size,
                                      uint32_t, uint32_t, void* user) {
  static_cast<std::string*>(user)->append(reinterpret_cast<const char*>(bytes), size);
  return FLAC__STREAM_ENCODER_WRITE_STATUS_OK;
}

// Without parts there is nothing to check. Otherwise each part's share of the samples must be
// longer than PartLength, which leaves room for its ringing: 3000 samples in 2 parts allow a
// length of 1499, but not 1500. The count is tested first, as it is divided by.
bool HasSoundParts(const SoundClip& clip) {
  if (clip.PartCount == 0) return true;
  return clip.PartCount > 0 && clip.PartLength > 0 && clip.PartLength < clip.Samples.size() / clip.PartCount;
}

}  // namespace

SoundClip SoundClip::FromFlac(std::string_view bytes) {
  const Owned<FLAC__StreamDecoder, FLAC__stream_decoder_delete> decoder(FLAC__stream_decoder_new());
  Reading reading{bytes};
  // Unless asked, libFLAC does not report application blocks, and TakeParts would never see the
  // parts. It must be asked before the decoder is initialised.
  FLAC__stream_decoder_set_metadata_respond_application(decoder.get(), PartsName.data());
  const bool isRead = FLAC__stream_decoder_init_stream(decoder.get(), Feed, nullptr, nullptr, nullptr,
                                                       nullptr, Take, TakeParts, NoteDamage,
                                                       &reading) == FLAC__STREAM_DECODER_INIT_STATUS_OK &&
                      FLAC__stream_decoder_process_until_end_of_stream(decoder.get());
  // An empty clip is refused too, as the mixer reads a first sample without asking whether there
  // is one.
  if (!isRead || reading.IsDamaged || reading.Clip.Samples.empty() || !HasSoundParts(reading.Clip))
    throw std::runtime_error("the sound is damaged, or not of 16-bit samples on one channel");
  // The samples grew frame by frame and may hold spare room, which would stay for as long as the
  // clip does.
  reading.Clip.Samples.shrink_to_fit();
  // A member of a local variable is copied on return unless it is moved explicitly.
  return std::move(reading.Clip);
}

std::string SoundClip::ToFlac() const {
  const Owned<FLAC__StreamEncoder, FLAC__stream_encoder_delete> encoder(FLAC__stream_encoder_new());
  // The settings and the metadata must be given before the encoder is initialised, as it refuses
  // them afterwards.
  FLAC__stream_encoder_set_channels(encoder.get(), 1);
  FLAC__stream_encoder_set_bits_per_sample(encoder.get(), BitsPerSample);
  FLAC__stream_encoder_set_sample_rate(encoder.get(), SamplesPerSecond);
  // The highest preset. FLAC is lossless, so it costs time in writing but no quality.
  FLAC__stream_encoder_set_compression_level(encoder.get(), 8);

  // The encoder keeps a pointer to this block, so it has to live until the encoding is finished.
  const Owned<FLAC__StreamMetadata, FLAC__metadata_object_delete> block(
      FLAC__metadata_object_new(FLAC__METADATA_TYPE_APPLICATION));
  std::array parts{static_cast<std::uint32_t>(PartLength), static_cast<std::uint32_t>(PartCount)};
  std::ranges::copy(PartsName, block->data.application.id);
  // The last argument makes the block copy the data. It frees its data itself, which must not
  // happen to a local array.
  FLAC__metadata_object_application_set_data(block.get(), reinterpret_cast<FLAC__byte*>(parts.data()),
                                             sizeof(parts), true);
  FLAC__StreamMetadata* blocks[] = {block.get()};
  if (PartCount > 0) FLAC__stream_encoder_set_metadata(encoder.get(), blocks, 1);

  std::string bytes;
  // The encoder takes samples as 32-bit integers, whatever their depth.
  const std::vector<FLAC__int32> samples(Samples.begin(), Samples.end());
  // The steps run in this order and stop at the first that fails. Finishing writes out the samples
  // that the encoder still holds, so the bytes are complete only after it.
  const bool isWritten =
      FLAC__stream_encoder_init_stream(encoder.get(), Append, nullptr, nullptr, nullptr, &bytes) ==
          FLAC__STREAM_ENCODER_INIT_STATUS_OK &&
      FLAC__stream_encoder_process_interleaved(encoder.get(), samples.data(), samples.size()) &&
      FLAC__stream_encoder_finish(encoder.get());
  if (!isWritten) throw std::runtime_error("the sound cannot be written");
  return bytes;
}

}  // namespace Engine
