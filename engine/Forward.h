#pragma once

namespace Engine {

class Arguments;
class DrawList;
class Font;
class Picture;
class Platform;
class Resources;
class SpriteAtlas;
class SpriteLibrary;
class Texture;
struct Color;
struct Sprite;

}  // namespace Engine
