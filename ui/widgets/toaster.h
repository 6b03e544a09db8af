// Short messages over the screen, which go away by themselves. Main thread only.
//
//   ToasterNotificationCenter::Instance().Post("IDS_NOT_ENOUGH_COINS");
//   ToasterNotificationCenter::Instance().PostLocalizedText(text, ToasterLevel::Error);
#pragma once
#include "core/singleton/component_singleton.h"
#include "engine/interface/canvas_group.h"
#include "engine/interface/image.h"
#include "engine/interface/text.h"
#include "engine/scene/template.h"

namespace Zal {

enum class ToasterLevel { Log, Error };

// One message.
class ToasterNotification : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;
  void SpawnLocalizedToaster(const std::string& localizedText, ToasterLevel level);

 private:
  Engine::Routine ShowAndGo();

  Engine::Ref<Engine::GradientImage> _image;
  Engine::Ref<Engine::Text> _text;
  Engine::Ref<Engine::CanvasGroup> _group;
};

class ToasterNotificationCenter : public ComponentSingleton<ToasterNotificationCenter> {
 public:
  void Post(const std::string& locId, ToasterLevel level = ToasterLevel::Log);
  void PostLocalizedText(const std::string& clearText, ToasterLevel level = ToasterLevel::Log);
  // One after the other, a quarter of a second apart.
  void QueuePosts(std::vector<std::string> locIds, ToasterLevel level);

 private:
  void OnCreated() override;
  Engine::Routine PostAll(std::vector<std::string> locIds, ToasterLevel level);

  Engine::Ref<Engine::SceneObject> _spawningRoot;
  Engine::Template<ToasterNotification> _toasterTemplate;
};

}  // namespace Zal
