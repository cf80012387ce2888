/*
 * Declares the engine's types by name alone, so that a header can point or refer to them without
 * including their definitions.
 */
#pragma once

namespace Engine {

class Animator;
class Arguments;
class AtlasPage;
class Button;
class Camera;
class Canvas;
class ClipDriver;
class ClipPlayer;
class Component;
class Device;
class DrawList;
class Drawable;
class FadeGroup;
class FieldList;
class FieldTable;
class Font;
class FontLibrary;
class Image;
class Label;
class Picture;
class Platform;
class Resources;
class RoutineHandle;
class SceneObject;
class Sequence;
class SpriteAtlas;
class SpriteLibrary;
class SpriteRenderer;
class Texture;
class Transform;
class Tween;
class ValueType;
struct Clip;
struct Color;
struct ComponentClass;
struct Sprite;
// The default argument stands here, so a definition that follows must not repeat it.
template <class Result = void>
class Routine;

}  // namespace Engine
