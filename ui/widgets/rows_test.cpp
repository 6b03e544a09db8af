#include "ui/widgets/rows.h"

#include <gmock/gmock.h>

#include "engine/interface/text.h"
#include "engine/scene/world.h"

namespace Zal {
namespace {

std::vector<std::string> SeenBelow(const Engine::SceneObject& list) {
  std::vector<std::string> seen;
  for (const Engine::SceneObject* const row : list.Children()) {
    if (row->IsActive()) seen.push_back(row->Get<Engine::Text>()->GetText());
  }
  return seen;
}

TEST(RowsTest, ShowWhatIsInTheListNow) {
  Engine::World world;
  const Engine::Ref<Engine::SceneObject> list = world.AddObject("List");
  Rows<Engine::Text> rows(list);
  using Names = std::vector<std::string>;
  for (const Names& names : {Names{"a", "b", "c"}, Names{"d"}, Names{}, Names{"e", "f", "g", "h"}}) {
    rows.Show(names, [](Engine::Text& row, const std::string& name) { row.SetText(name); });
    EXPECT_EQ(SeenBelow(*list), names);
    EXPECT_EQ(rows.Count(), names.size());
  }
  EXPECT_EQ(list->Children().size(), 4u);
}

}  // namespace
}  // namespace Zal
