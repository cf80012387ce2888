/*
 * Steps a headless platform through frames by hand and checks what can be observed in between:
 * events, both clocks, the safe area, pictures, allocations and opened addresses. BeginFrame
 * delivers a requested quit and moves the clocks, so a test sets a state, runs frames and then
 * reads the result.
 */
#include "bench/samples/Allocations.h"
#include "engine/Graphics/DrawList.h"
#include "engine/Graphics/Picture.h"
#include "engine/Platform/HeadlessPlatform.h"
#include "tests/support/CapturedLog.h"
#include "tests/support/Matchers.h"

namespace Engine {
namespace {

using namespace std::chrono_literals;

struct HeadlessPlatformTest : testing::Test {
  void RunFrames(int count) {
    for (int frame = 0; frame < count; frame++) platform.BeginFrame();
  }

  HeadlessPlatform platform{{200, 100}};
};

TEST_F(HeadlessPlatformTest, QuittingGivesOneLastFrame) {
  Platform::Current().RequestQuit();
  // The request becomes an event with the next BeginFrame, which still returns true; the one after
  // it returns false.
  EXPECT_FALSE(platform.HasEvent(AppEvent::Quitting));
  EXPECT_TRUE(platform.BeginFrame());
  EXPECT_TRUE(platform.HasEvent(AppEvent::Quitting));
  EXPECT_FALSE(platform.BeginFrame());
}

TEST_F(HeadlessPlatformTest, BothClocksFollowFramesAndJumpsButOnlyTheCalendarCanBeSet) {
  RunFrames(60);
  EXPECT_EQ(platform.RealTime(), 1);
  platform.SetTargetFrameRate(30);
  RunFrames(30);
  platform.JumpClock(3600);
  // 60 frames at 60 a second and 30 at 30 make two seconds, and the jump adds 3600.
  EXPECT_EQ(platform.UtcNow(), HeadlessPlatform::DefaultStart + 3602s);

  platform.SetUtcNow(UtcTime(1000s));
  platform.SetFrameLength(0.5);
  platform.SetTargetFrameRate(60);
  RunFrames(3);
  // The fixed frame length outlasts the later frame rate: 3602 + 3 * 0.5. Setting the calendar
  // left this clock alone.
  EXPECT_EQ(platform.RealTime(), 3603.5);
  EXPECT_EQ(platform.UtcNow(), UtcTime(1001500ms));
  EXPECT_THAT([&] { platform.SetFrameLength(0); }, FailsWith("above zero"));
}

TEST_F(HeadlessPlatformTest, TheSafeAreaAndPicturesFollowTheScreensSize) {
  platform.SetSafeAreaInsets({30, 10, 20, 5});
  // The insets count from the left, bottom, right and top: 300 - 20 = 280 and 100 - 5 = 95. On the
  // second screen 30 + 20 exceed the width of 40, so the whole screen is the safe area.
  const std::pair<PixelSize, Rect> cases[] = {{{300, 100}, {{30, 10}, {280, 95}}},
                                              {{40, 20}, {{}, {40, 20}}}};
  for (const auto& [size, safeArea] : cases) {
    platform.SetScreenSize(size);
    EXPECT_EQ(platform.SafeArea(), safeArea);
    DrawList list;
    list.Begin(size);
    EXPECT_EQ(platform.Capture(list).Size(), size);
  }
}

TEST_F(HeadlessPlatformTest, FramesAllocateNothingWhileAFingerRestsOrNoneIsDown) {
  platform.Events().Fingers().Press({}, {5, 5});
  // The press gets its frame before measuring starts, so what these two allocate is not counted.
  RunFrames(1);
  EXPECT_EQ(AllocationsDuring([&] {
              RunFrames(3);
              platform.Events().Fingers().Release({}, {5, 5});
              RunFrames(3);
            }),
            0);
}

TEST_F(HeadlessPlatformTest, OnlyWebAddressesAreOpenedAndAsOneWord) {
  const CapturedLog log;
  HeadlessDevice& device = platform.device();
  for (const char* address :
       {"", "file:///secret", "--help", "run.sh", " https://a", "javascript:a", "https"}) {
    EXPECT_FALSE(device.OpenWebAddress(address)) << address;
  }
  EXPECT_TRUE(device.OpenWebAddress("HTTPS://example.org/?a=1&b=%20"));
  // Quotes, spaces, backticks, the line break and both bytes of é are escaped, while the %20 in
  // the address before stays as it is.
  EXPECT_TRUE(device.OpenWebAddress("mailto:a@example.org?subject=\"é\" `b`\n"));
  EXPECT_THAT(device.OpenedAddresses(),
              testing::ElementsAre("HTTPS://example.org/?a=1&b=%20",
                                   "mailto:a@example.org?subject=%22%C3%A9%22%20%60b%60%0A"));
}

}  // namespace
}  // namespace Engine
