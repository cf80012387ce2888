/*
 * Loads pictures from a scripted server into an image and follows what the image shows meanwhile.
 * The default sprite stands in before loading and after a failure, and a newer loader on the same
 * image replaces the older one.
 */
#include "engine/Graphics/Picture.h"
#include "engine/Interface/Image.h"
#include "engine/Network/ScriptedTransport.h"
#include "game/UI/Components/Pictures/RemoteImageLoader.h"
#include "tests/support/NetworkTest.h"

namespace Tovra {
namespace {

using namespace Engine;

using RemoteImageLoaderTest = NetworkTest<ScriptedTransport>;

TEST_F(RemoteImageLoaderTest, APictureTakesThePlaceOfTheSpinnerOnceItIsThere) {
  const Sprite spinner;
  transport.Server = [](const HttpRequest&) {
    return HttpResponse{.Status = 200, .Body = Picture({40, 20}).ToPng()};
  };
  SceneObject& object = Root().AddChild("Picture");
  Image& image = object.Add<Image>();
  RemoteImageLoader& loader = object.Add<RemoteImageLoader>();
  loader.DefaultSprite = &spinner;
  loader.LoadingSpinSpeed = 90;
  RunFrames(3);
  EXPECT_EQ(image.sprite(), &spinner);
  EXPECT_TRUE(transport.Requests.empty()) << "there is no address yet";

  transport.Rules = {{.Delay = 1}};
  loader.Url = "http://news.invalid/mars.png";
  loader.Refresh();
  RunFrames(30);
  EXPECT_TRUE(loader.IsLoading());
  // The answer is held back for a second. At a speed of 90, half a second turns the spinner by
  // about 45, well over 20.
  EXPECT_GT(loader.transform().Rotation(), 20);
  RunFrames(40);
  EXPECT_FALSE(loader.IsLoading());
  EXPECT_EQ(image.sprite()->Size, Vector2(40, 20));
  // The turn has to be undone, or the picture would stand askew.
  EXPECT_EQ(loader.transform().Rotation(), 0);

  transport.Rules = {{.fault = ScriptedTransport::Fault::Refused}};
  loader.Refresh();
  RunFrames(5);
  // A failed refresh takes the earlier picture away and brings the default sprite back.
  EXPECT_EQ(image.sprite(), &spinner);
}

TEST_F(RemoteImageLoaderTest, AnImageIsGivenOneAndItsNextTakesThePlaceOfThat) {
  EXPECT_FALSE(RemoteImageLoader::AddToImage(nullptr, "http://news.invalid/mars.png"));
  Image& image = Root().AddChild("Picture").Add<Image>();
  const auto first = RemoteImageLoader::AddToImage(image, "http://news.invalid/mars.png");
  const auto second = RemoteImageLoader::AddToImage(image, "http://news.invalid/moon.png");
  // The second loader ends the first, so the reference to it goes empty and only the second
  // address is requested.
  EXPECT_FALSE(first);
  RunFrames(2);
  ASSERT_EQ(transport.Requests.size(), 1);
  EXPECT_EQ(transport.Requests.front().Url, second->Url);
}

}  // namespace
}  // namespace Tovra
