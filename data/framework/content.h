// The kinds of content that records link to.
#pragma once
#include "data/framework/link.h"

namespace Engine {
class CameraBlends;
class CubeMap;
class Font;
class Material;
class Mesh;
class RenderTexture;
class SceneObject;
class Shader;
class Sprite;
class TextFont;
class Texture2D;
}  // namespace Engine

namespace Zal {

struct AudioEvent;

using ImageLink = AssetLink<Engine::Sprite>;
using MaterialLink = AssetLink<Engine::Material>;
using SoundLink = AssetLink<AudioEvent>;
using TemplateLink = AssetLink<Engine::SceneObject>;
using TextureLink = AssetLink<Engine::Texture2D>;

void RegisterContentTypes(TypeTokens& tokens);

}  // namespace Zal
