#pragma once

namespace Engine {

class Camera;
class Font;
class Material;
class ParticleSystem;
class Sprite;
class Texture;

}  // namespace Engine
