// How a game with the drone ended: what the player won, or why it is over.
#pragma once
#include "data/records/achievements/drone_score.h"
#include "data/records/creatures/creature_static_data.h"
#include "engine/interface/image.h"
#include "engine/interface/text.h"
#include "fx/interface/light_rays.h"

namespace Zal {

class DroneResultPanel : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  void ShowResult(DroneScore score, const CreatureStaticData& species, int32_t dna, int64_t newHighScoreBy);
  // Only why it is over, as when the creature escaped. What he has won until then may follow.
  void ShowFailure(const std::string& reasonKey);

 private:
  void OnFrame() override;
  void MakeRoom(bool hasPrize);
  void Appear();

  Engine::Ref<Engine::Image> _panel;
  Engine::Ref<LightRays> _light;
  Engine::Ref<Engine::Text> _title, _creatureName, _won, _highScore;
  Engine::Ref<Engine::Image> _portrait;
  float _age = 0;
};

}  // namespace Zal
