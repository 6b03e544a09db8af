// What the models of all creatures are drawn with.
#pragma once
#include "data/records/record.h"

namespace Zal {

struct GlobalCreatureVisualData : Record {
  static constexpr std::string_view CONFIG_KEY = "CREATURE_VISUAL_DATA";
  using ShaderLink = AssetLink<Engine::Shader>;

  ShaderLink DefaultShader;
  ShaderLink FurShader2;  // of so many layers
  ShaderLink FurShader5;
  ShaderLink FurShader10;
  MaterialLink CloakMaterial;

  void Describe(Fields& fields) override;
};
using GlobalCreatureVisualDataWrapper = AuthoredObjectWrapper<GlobalCreatureVisualData>;

}  // namespace Zal
