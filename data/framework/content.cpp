/*
 * Registers kinds of content under the tokens by which data names them. They are assets: a link
 * can name them, but no record can be made from them.
 */
#include "data/framework/content.h"

#include "data/framework/type_tokens.h"

namespace Zal {

// A declaration is enough, as AUTHORED_TYPE needs no definition.
struct RandomizedAudioEvent;
struct SimpleAudioEvent;

void RegisterContentTypes(TypeTokens& tokens) {
  tokens.AddAsset<Engine::SceneObject>("GaOb");
  tokens.AddAsset<Engine::Material>("Ma");
  tokens.AddAsset<Engine::Sprite>("Sp");
  tokens.AddAsset<CubeMap>("Cu");
  tokens.AddAsset<Engine::Texture>("Te2D");
  tokens.AddAsset<RenderTexture>("ReTe");
  tokens.AddAsset<Engine::Mesh>("Mesh");
  tokens.AddAsset<Engine::Shader>("Sh");
  tokens.AddAsset<CameraBlends>("CiBlSe");
  tokens.AddAsset<TextFont>("tmpfa");
  tokens.AddAsset<Engine::Font>("font");
  tokens.AddAsset<AudioEvent>("AuEv");
  tokens.AddAsset<SimpleAudioEvent>("SiAuEv");
  tokens.AddAsset<RandomizedAudioEvent>("RaAuEv");
}

}  // namespace Zal
