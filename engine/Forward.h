#pragma once

namespace Engine {

class Arguments;
class DrawList;
class FieldList;
class FieldTable;
class Font;
class FontLibrary;
class Picture;
class Platform;
class Resources;
class SpriteAtlas;
class SpriteLibrary;
class Texture;
class ValueType;
struct Color;
struct Sprite;

}  // namespace Engine
