// The kinds of content that records link to.
#pragma once
#include "data/framework/link.h"
#include "engine/rendering/forward.h"
#include "engine/scene/forward.h"

namespace Zal {

// Kinds that data may name, but that nothing loads.
struct CameraBlends;
struct CubeMap;
struct RenderTexture;
struct TextFont;

struct AudioEvent;

using ImageLink = AssetLink<Engine::Sprite>;
using MaterialLink = AssetLink<Engine::Material>;
using SoundLink = AssetLink<AudioEvent>;
using TemplateLink = AssetLink<Engine::SceneObject>;
using TextureLink = AssetLink<Engine::Texture>;

void RegisterContentTypes(TypeTokens& tokens);

}  // namespace Zal
