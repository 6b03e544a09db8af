// The bookmark that the player has pinned on a species; nothing while there is none.
//
//   fields("_bookmark", _bookmark);            // a Ref<BookmarkIcon>
//   _bookmark->Show(species);
#pragma once
#include "data/records/creatures/creature_static_data.h"
#include "engine/interface/image.h"

namespace Zal {

class BookmarkIcon : public Engine::Component {
 public:
  static constexpr int32_t NONE = -1;

  // Only creatures that the player has met can have one.
  static bool CanMark(const CreatureStaticData& species);
  // Which of the kinds, from 0 on.
  static int32_t Of(const CreatureStaticData& species);
  // The kind's own picture, or a common one in a colour for each.
  static void Draw(Engine::Image& image, int32_t bookmark);

  void Describe(Engine::Fields& fields) override { fields("_image", _image, Engine::OnSameObject{}); }
  void ArrangeTemplate() override { _image->IsRaycastTarget = false; }
  void Show(const CreatureStaticData& species);

 private:
  void OnEnabled() override;
  void Refresh(const CreatureStaticData& species);

  Engine::Ref<Engine::Image> _image;
  std::string _species;  // its GUID
};

}  // namespace Zal
