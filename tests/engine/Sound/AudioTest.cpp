/*
 * Tests the mixer on clips made in memory by counting or comparing the samples it puts out, then
 * the audio layer above it by looking at its voices while frames run. The mixer part covers pitch,
 * loops, fades, pauses, crowding and clips made of several parts. The audio part covers music that
 * fades over, muted effects, repeated effects and varied pitch.
 */
#include "engine/Sound/Audio.h"
#include "tests/support/StageTest.h"

namespace Engine {
namespace {

// A tenth of a second that rises from silence to half of the loudest.
SoundClip Ramp() {
  SoundClip clip{.SamplesPerSecond = Mixer::SamplesPerSecond};
  for (int index = 0; index < 4410; index++)
    clip.Samples.push_back(static_cast<std::int16_t>(index * 16384 / 4410));
  return clip;
}

// Mixes the next 10,000 samples and counts those that aren't silent. The mixer moves on by that
// much, so a second call hears what follows.
int SoundingSamples(Mixer& mixer) {
  std::vector<float> samples(10'000);
  mixer.Mix(samples);
  return static_cast<int>(std::ranges::count_if(samples, [](float sample) { return sample != 0; }));
}

TEST(Mixer, PitchShortensASoundAndALoopGoesOn) {
  const SoundClip clip = SoundClip::FromFlac(Ramp().ToFlac());
  // At 44,100 samples a second, pitch 2 halves 4410 to 2205, and a fade of -20 a second reaches
  // silence after a twentieth of a second, also 2205, even in a loop. The ramp begins with a zero,
  // so a full loop has silent samples at 0, 4410 and 8820; the tolerance of 4 allows for them.
  for (const auto& [voice, length] : {std::pair{Mixer::Voice{.Clip = &clip}, 4410},
                                      {{.Clip = &clip, .Pitch = 2}, 2205},
                                      {{.Clip = &clip, .Loops = true}, 10'000},
                                      {{.Clip = &clip, .Loops = true, .FadeSpeed = -20}, 2205},
                                      {{.Clip = &clip, .IsPaused = true}, 0}}) {
    Mixer mixer;
    mixer.Start(voice);
    EXPECT_NEAR(SoundingSamples(mixer), length, 4);
  }
}

TEST(Mixer, ACrowdOfSoundsNeitherPushesOutALoopNorGoesBeyondTheLoudest) {
  const SoundClip clip = Ramp();
  Mixer mixer;
  mixer.Start({.Clip = &clip, .Loops = true});
  for (int count = 0; count < 100; count++) mixer.Start({.Clip = &clip});
  std::vector<float> samples(5000);
  mixer.Mix(samples);
  // The ramps reach half of the loudest, so a plain sum of so many would go far beyond 1.
  EXPECT_NEAR(std::ranges::max(samples), 1, 1e-5);
  // The single sounds last 4410 samples and are over after the 5000 above. Whatever still sounds
  // is the loop, which shows that the crowd didn't displace it.
  EXPECT_GT(SoundingSamples(mixer), 9990);
}

TEST(Mixer, PartsFollowOneAnotherWithoutABreakAndNeverTwiceInARow) {
  // Each sounds at a level of its own and rings on at a hundredth of it.
  SoundClip written{.SamplesPerSecond = Mixer::SamplesPerSecond, .PartLength = 100, .PartCount = 3};
  // Each part is stored as 100 samples of its own and 20 that ring on into the next. Of the full
  // 32768 the levels are 1/8, 2/8 and 3/8, so times 8 they round to 1, 2 and 3.
  for (const int level : {4096, 8192, 12288}) {
    written.Samples.insert(written.Samples.end(), 100, level);
    written.Samples.insert(written.Samples.end(), 20, level / 64);
  }
  const SoundClip clip = SoundClip::FromFlac(written.ToFlac());
  Mixer mixer;
  mixer.Start({.Clip = &clip, .Loops = true});
  std::vector<float> samples(5000);
  mixer.Mix(samples);
  const auto partAt = [&](int index) { return std::lround(samples[index] * 8); };
  for (int start = 100; start < 4900; start += 100) {
    // Both places lie in the middle of a part, clear of the 20 samples that ring over from the one
    // before.
    EXPECT_NE(partAt(start + 50), partAt(start - 50));
    // Five samples into a part the previous one still rings on top of it, at 50 no longer.
    EXPECT_GT(samples[start + 5], samples[start + 50]);
  }
}

TEST(Mixer, APauseComesAndGoesWithoutAClick) {
  SoundClip clip{.SamplesPerSecond = Mixer::SamplesPerSecond};
  clip.Samples.assign(1000, 16384);
  Mixer mixer;
  mixer.Start({.Clip = &clip, .Loops = true});
  // The level at which this steady clip comes out of the mixer. It carries over from one round to
  // the next, so a jump at the moment of pausing or resuming would be noticed too.
  float last = 0.48f;
  for (const bool isPaused : {false, true, false}) {
    mixer.ForEachVoice([&](Mixer::Voice& voice) { voice.IsPaused = isPaused; });
    std::vector<float> samples(1000);
    mixer.Mix(samples);
    for (const float sample : samples) EXPECT_NEAR(std::exchange(last, sample), sample, 0.01);
    // A thousand samples are enough for the pause to reach silence, or for the sound to be back at
    // its level.
    EXPECT_NEAR(last, isPaused ? 0 : 0.48, 0.01);
  }
}

struct AudioTest : StageTest {
  std::vector<Mixer::Voice> Voices() {
    std::vector<Mixer::Voice> voices;
    audio.mixer().ForEachVoice([&](const Mixer::Voice& voice) { voices.push_back(voice); });
    return voices;
  }

  Audio& audio = Audio::Current();
};

TEST_F(AudioTest, TracksFadeIntoEachOtherAndAPausedOneGoesOnWhereItWas) {
  audio.PlayMusic("USA-Music");
  RunFor(2);
  EXPECT_NEAR(Voices().at(0).Fade, 0.5, 0.02);
  const double position = Voices()[0].Position;
  audio.SetPaused(Audio::MusicCategory, true);
  RunFor(1);
  // Exactly equal, as a paused voice must not advance at all.
  EXPECT_EQ(Voices().at(0).Position, position);

  audio.SetPaused(Audio::MusicCategory, false);
  audio.PlayMusic("Moon-Music");
  RunFor(0.5);
  // Half a second into the change both tracks have a voice, but the outgoing one no longer counts
  // as playing.
  EXPECT_EQ(Voices().size(), 2u);
  EXPECT_FALSE(audio.IsPlaying("USA-Music"));
  RunFor(60);
  EXPECT_EQ(Voices().size(), 1u);
  EXPECT_TRUE(audio.IsPlaying("Moon-Music"));
}

TEST_F(AudioTest, MutingEndsEffectsButNotMusicAndOneEffectDoesNotPileUp) {
  audio.PlayMusic("USA-Music");
  audio.Play("ExpandArea");
  RunFrames(6);
  for (int count = 0; count < 5; count++) audio.Play("ExpandArea");
  // These are the music, the first effect and one more: five requests with no frame between them
  // add a single voice.
  EXPECT_EQ(Voices().size(), 3u);
  audio.SetEffectsMuted(true);
  audio.Play("Pop-In");
  RunFrames(4);
  EXPECT_EQ(Voices().size(), 1u);
  EXPECT_FALSE(audio.Play("Nothing"));
}

TEST_F(AudioTest, WhatIsHeardAgainAndAgainSoundsEachTimeOnAnotherNote) {
  // Plays one sound and returns the pitch it got. Muting for a few frames ends the voice, so the
  // next call again finds its own at index 0.
  const auto pitchOf = [this](std::string_view name, float pitch) {
    audio.Play(name, 1, pitch);
    RunFrames(4);
    const float heard = Voices().at(0).Pitch;
    audio.SetEffectsMuted(true);
    RunFrames(4);
    audio.SetEffectsMuted(false);
    return heard;
  };
  // A pitch of 0 leaves the choice to the audio, which must differ from the previous one each
  // time. A pitch that is given, such as 1.5, is kept as it is.
  for (float last = 0; const int count : {1, 2, 3, 4, 5, 6, 7, 8}) {
    const float next = pitchOf("Coin-Single", 0);
    EXPECT_NE(std::exchange(last, next), next) << count;
  }
  EXPECT_EQ(pitchOf("Coin-Single", 1.5), 1.5);
  EXPECT_EQ(pitchOf("Milestone-Reached", 0), 1);
}

}  // namespace
}  // namespace Engine
