#pragma once

namespace Engine {

class Camera;
class Font;
class LineRenderer;
class Material;
class Mesh;
class ParticleSystem;
class Renderer;
class Shader;
class SkinnedRenderer;
class Sprite;
class SpriteRenderer;
class Texture;

}  // namespace Engine
