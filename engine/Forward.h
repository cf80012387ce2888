#pragma once

namespace Engine {

class Arguments;
class Device;
class DrawList;
class Font;
class Picture;
class Platform;
class Resources;
class SpriteAtlas;
class Texture;
struct Color;
struct Sprite;

}  // namespace Engine
