// The game's own namespace, which sees the engine's names. Every header of the game includes it, and needs no
// more of the engine for what it only points to.
#pragma once

namespace engine {
class Animator;
class AudioClip;
class AudioSource;
class BezierSpline;
class BoxCollider;
class Button;
class Camera;
class Canvas;
class CapsuleCollider;
class Collider;
class Component;
struct Curve;
class Director;
class Dropdown;
class Font;
class HorizontalLayout;
class Image;
class InputField;
class LayoutElement;
class LineRenderer;
struct LocalTime;
class Material;
class Mesh;
class ObjectTemplate;
class ParticleSystem;
class PointerModule;
class RawImage;
class RecyclingList;
class RenderTarget;
class Renderer;
class RigidBody;
class SceneObject;
class ScrollView;
class SignalAsset;
class Slider;
class Sprite;
class Text;
class Texture;
class Timeline;
class Toggle;
class ToggleGroup;
class TrailRenderer;
class Transform;
class UIRect;
class WidgetGroup;
}  // namespace engine

namespace game {
using namespace engine;
}
