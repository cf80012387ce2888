/*
 * Plays clips on a ClipPlayer and checks its pose, its time and the moments it passes. The fixture
 * puts the player below a MomentLedger, whose Note is called by the clip's moments and collects
 * their words. The clip Trip moves x from 0 to 100 in 0.25 seconds, with a at the start, b at 0.1
 * and c at the end, so the words and the x together tell how far it came. Some tests change the
 * frame's length to put many moments, or whole laps, into one frame.
 */
#include "bench/samples/Allocations.h"
#include "engine/Clips/ClipPlayer.h"
#include "engine/Clips/Clips.h"
#include "engine/Drawing/FadeGroup.h"
#include "engine/Graphics/SpriteLibrary.h"
#include "engine/Interface/Image.h"
#include "engine/Scene/Registration.h"
#include "tests/support/StageTest.h"

using namespace Engine;
using testing::ElementsAre;
using testing::HasSubstr;

namespace Engine {

// Records first and calls Then afterwards, so a word is kept even if its handler throws or ends
// the player.
struct MomentLedger final : Component {
  void Note(std::string_view word) {
    Words += word;
    if (Then) Then(word);
  }
  // Clips name their handler in text, as in Note(a), and find it through this entry.
  void Fields(FieldList& f) { f("Note", &MomentLedger::Note); }

  std::string Words;
  std::function<void(std::string_view)> Then;
};

}  // namespace Engine

namespace {

const ComponentRegistration<MomentLedger> RegisteredMomentLedger;

class ClipPlayerTest : public StageTest {
 protected:
  ClipPlayerTest() {
    // The moments are written out of their order in time, so a result of abc also shows that they
    // are sorted.
    Clips::Current().Define("Trip", R"xml(<Clip>
      <Track x="0: 0, 0.25: 100"/>
      <Moment at="end" call="Note(c)"/>
      <Moment at="0" call="Note(a)"/>
      <Moment at="0.1" call="Note(b)"/>
    </Clip>)xml");
    Build(R"(<MomentLedger name="Ledger"><ClipPlayer name="Bud" clip="Trip"/></MomentLedger>)");
    ledger = Get<MomentLedger>("Ledger");
    player = Get<ClipPlayer>("Bud");
    RunFrames();
  }

  float X() const { return player->transform().AnchoredPosition().X; }

  Ref<MomentLedger> ledger;
  Ref<ClipPlayer> player;
};

TEST_F(ClipPlayerTest, EachMomentComesOnceWhateverTheLengthOfAFrame) {
  for (const double frame : {1 / 60.0, 0.05, 0.25, 1.0}) {
    platform.SetFrameLength(frame);
    ledger->Words.clear();
    // Culled for one of the lengths, the player must still pass its moments and reach its last
    // pose.
    player->SetCulled(frame == 0.05);
    player->Play();
    RunFor(2);
    EXPECT_EQ(ledger->Words, "abc") << frame;
    EXPECT_FALSE(player->IsPlaying());
    EXPECT_EQ(X(), 100);
  }
}

TEST_F(ClipPlayerTest, OneFramePassesTheMomentsOfAllItsLaps) {
  std::string raised;
  player->OnMoment.Subscribe(*ledger, [&](std::string_view, std::string_view word) { raised += word; });
  platform.SetFrameLength(0.4);
  player->SetLoops(true);
  player->SetSpeed(2);
  player->Play();
  RunFrames();
  // One frame covers 0.4 * 2 = 0.8 seconds of the clip: three laps of 0.25 and 0.05 of a fourth,
  // which has passed only its a. There x is 100 * 0.05 / 0.25 = 20.
  EXPECT_EQ(ledger->Words, "abcabcabca");
  EXPECT_EQ(raised, ledger->Words);
  EXPECT_NEAR(X(), 20, 0.01);
}

TEST_F(ClipPlayerTest, AHandlerMayStopReplayHideOrDestroyItsPlayer) {
  platform.SetFrameLength(1);
  const auto wordsWhen = [&](std::function<void()> atB, int frames) {
    ledger->Words.clear();
    // The handler is copied, as Then is still called after wordsWhen has returned, when the hidden
    // player is shown again.
    ledger->Then = [atB](std::string_view word) { word == "b" ? atB() : void(); };
    player->Play();
    RunFrames(frames);
    return ledger->Words;
  };
  EXPECT_EQ(wordsWhen([&] { player->Stop(); }, 2), "ab");
  // The pose is that of the moment which stopped it, 100 * 0.1 / 0.25, although the frame was long
  // enough for the whole clip.
  EXPECT_FLOAT_EQ(X(), 40);
  // A replay from the handler drops the rest of its frame, so each of the two frames gives ab
  // once.
  EXPECT_EQ(wordsWhen([&] { player->Play(); }, 2), "abab");

  EXPECT_EQ(wordsWhen([&] { Object("Bud").SetActive(false); }, 2), "ab");
  Object("Bud").SetActive(true);
  RunFrames();
  // The words were not cleared: shown again, it goes on after b and adds only the c.
  EXPECT_EQ(ledger->Words, "abc");

  EXPECT_EQ(wordsWhen([] { throw std::runtime_error("no room"); }, 2), "abc");
  EXPECT_THAT(TakeLog(), ElementsAre(HasSubstr("clips/Trip.xml:5")));
  // This has to come last, since the player is gone afterwards.
  EXPECT_EQ(wordsWhen([&] { Object("Bud").Destroy(); }, 2), "ab");
}

TEST_F(ClipPlayerTest, AStillOneGoesOnWhereItStood) {
  player->Play();
  RunFor(0.05);
  const float time = player->Time();
  ledger->Object().SetStill(true);
  RunFor(10);
  EXPECT_EQ(player->Time(), time);
  ledger->Object().SetStill(false);
  RunFrames();
  EXPECT_TRUE(player->IsPlaying());
  RunFor(1);
  // Had the clip started over after the pause, a second a would be here.
  EXPECT_EQ(ledger->Words, "abc");
}

TEST_F(ClipPlayerTest, SamplingAndSeekingPassNoMoment) {
  player->Sample(0.2f);
  RunFor(1);
  EXPECT_FLOAT_EQ(X(), 80);
  EXPECT_EQ(ledger->Words, "");

  player->Play();
  player->SetTime(0.2f);
  RunFor(1);
  // Play passes no moment before its first frame, so the jump to 0.2 skips both a and b.
  EXPECT_EQ(ledger->Words, "c");
  player->Rewind();
  EXPECT_EQ(X(), 0);
}

TEST_F(ClipPlayerTest, APopupStartedWhileHiddenWaitsInItsFirstPose) {
  Build(R"(<ClipPlayer name="Popup" active="false" clip="Kit/Popup-Show">
    <Image name="Dim" color="#00000099"/><Object name="Frame"/>
  </ClipPlayer>)");
  Get<ClipPlayer>("Popup").Play();
  RunFor(1);
  Object("Popup").SetActive(true);
  // No frame has run since it was shown, so the first pose must be there at once, or the popup
  // would flash at full size.
  EXPECT_EQ(Object("Frame").transform().Scale(), Vector2());
  RunFor(0.1);
  EXPECT_TRUE(Get<ClipPlayer>("Popup").IsPlaying());

  // Shown again half way, it must not take its half-faded dimming for the authored one.
  Get<ClipPlayer>("Popup").Play();
  RunFor(0.3);
  EXPECT_EQ(Object("Frame").transform().Scale(), Vector2(1, 1));
  // The authored alpha is 0x99 of 0xff, which is 153 / 255 = 0.6.
  EXPECT_FLOAT_EQ(Get<Image>("Dim").Alpha(), 0.6f);
}

TEST_F(ClipPlayerTest, EveryPropertyIsDrivenWithoutAllocating) {
  Clips::Current().Define("Long/Path/To/All", R"xml(<Clip loop="true">
    <Track path="A/B" position="0: 0 0, 2: 20 40" rotation="0: 0, 2: 90" size="0: 10, 2: 30 50"/>
    <Track path="A/B" color="0: #000, 2: #f00" alpha="0: 1, 2: 0" fill="0: 0, 2: 1"
           sprite="0: Ring, 0.9: Glow, 1.1: Ring"/>
    <Track path="A" alpha="0: 0, 2: 0.5" active="0: false, 0.1: true"/>
    <Moment at="0.7" call="Note"/>
  </Clip>)xml");
  SceneObject& root = Build(R"(<FadeGroup name="A"><Image name="B"/></FadeGroup>)");
  root.SetParent(Object("Bud"));
  player->AddClip("All", "Long/Path/To/All");
  player->Play("All");
  // The first pose is applied by Play itself, before any frame.
  EXPECT_FALSE(root.IsActive());
  RunFor(0.5);
  // The first half second is left out of the count. This one holds the moment at 0.7 and the
  // change of sprite at 0.9, and ends at 1, the middle of the tracks that last 2 seconds.
  EXPECT_EQ(AllocationsDuring([&] { RunFor(0.5); }), 0);

  const Image& image = Get<Image>("B");
  EXPECT_EQ(image.transform().AnchoredPosition(), Vector2(10, 20));
  EXPECT_EQ(image.transform().Rotation(), 45);
  // A single number stands for both sides: 10 to 30 gives 20, and 10 to 50 gives 30.
  EXPECT_EQ(image.transform().Size(), Vector2(20, 30));
  EXPECT_EQ(image.color(), Color(0.5f, 0, 0, 0.5f));
  EXPECT_EQ(image.FillAmount(), 0.5f);
  // Sprites are not blended. Glow holds from 0.9 until 1.1.
  EXPECT_EQ(image.sprite(), SpriteLibrary::Current().Find("Glow"));
  EXPECT_EQ(Get<FadeGroup>("A").Alpha(), 0.25f);
}

TEST_F(ClipPlayerTest, OffsetsFollowTheRestPoseOfChildrenThatComeMoveAndGo) {
  Clips::Current().Define("Bob", R"(<Clip><Track path="Leaf" relative="true" y="0: 5, 9: 5"/></Clip>)");
  // The clip starts while it has no Leaf yet, and has to find each one that is added later.
  player->Play("Bob");
  for (const float rest : {10.0f, 70.0f}) {
    RunFrames();
    SceneObject& leaf = Object("Bud").AddChild("Leaf");
    for (const float y : {rest, -rest}) {
      leaf.transform().SetAnchoredPosition({0, y});
      RunFrames(3);
      // After three frames the offset has still been added once: a rest of 10 gives 15, not 25. A
      // position set from outside becomes the new rest.
      EXPECT_EQ(leaf.transform().AnchoredPosition().Y, y + 5);
    }
    leaf.Destroy();
  }
}

TEST_F(ClipPlayerTest, FaultsAreNamedWithTheirLineAndTheRestPlays) {
  Clips::Current().Define("Bad", R"xml(<Clip>
    <Track x="0: 7" spin="0: 1"/>
    <Track y="0: up"/>
    <Track path="Gone" scale="0: 1"/>
    <Moment at="0" call="Unknown"/>
  </Clip>)xml");
  EXPECT_THAT(TakeLog(), ElementsAre(HasSubstr("clips/Bad.xml:2: Track has no spin"),
                                     HasSubstr("clips/Bad.xml:3: y: \"up\"")));
  EXPECT_TRUE(player->Play("Bad"));
  EXPECT_EQ(X(), 7);
  for (const char* name : {"Missing", "Missing", "../config/DevConfig"}) EXPECT_FALSE(player->Play(name));
  // Three calls have failed, but a name that is missing twice is logged once.
  EXPECT_EQ(TakeLog().size(), 2u);

  player->AddClip("One", "Bad");
  player->AddClip("Two", "Missing");
  EXPECT_THAT(player->Problems(),
              ElementsAre(HasSubstr("Bad.xml:4"), HasSubstr("Bad.xml:5"), HasSubstr("no clip Missing")));
}

TEST_F(ClipPlayerTest, EveryClipFileIsSound) {
  const std::vector<std::string> files = application.resources().List("clips");
  // Without this an empty list would let the test pass with nothing checked.
  ASSERT_FALSE(files.empty());
  for (const std::filesystem::path file : files) {
    EXPECT_GT(player->Length(file.lexically_relative("clips").replace_extension().string()), 0) << file;
  }
}

TEST_F(ClipPlayerTest, OneThatPlaysOnEnableStartsAnewAtEachShowing) {
  SceneObject& spinner = Build(R"(<ClipPlayer clip="Turn" playsOnEnable="true">
    <field of="clips"><item name="Turn" clip="Kit/Spin"/></field>
  </ClipPlayer>)");
  RunFor(1.25);
  EXPECT_NEAR(spinner.transform().Rotation(), -90, 0.01);
  spinner.SetActive(false);
  spinner.SetActive(true);
  // The rotation is back at 0 before the next frame, so showing it applies the first pose.
  EXPECT_EQ(spinner.transform().Rotation(), 0);
}

}  // namespace
