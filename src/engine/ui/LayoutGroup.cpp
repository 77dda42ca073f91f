/*
 * Lines up the active children of a group in rows and, if wanted, makes the group's own Rect fit
 * them. Arrange compares a number made of the children's order and sizes with the last one and
 * calls Place only if it differs. Place gives the cells their size, forms the rows, fits the own
 * Rect and then sets positions, in this order, since each step measures what the one before has
 * left.
 */
#include <bit>
#include <ranges>
#include <span>

#include "engine/content/Fields.h"
#include "engine/ui/Layout.h"

namespace engine {

FIELDS(LayoutGroup, Arranger, kind, spacing, padding, cell, columns, align, fitContent)

namespace {

using Kind = LayoutGroup::Kind;

// Widgets that stand beside each other. A vertical group has rows of one, a horizontal one has a single row.
struct Row {
  // Points into the list of widgets given to Rows, which has to outlive the rows and must not grow
  // meanwhile.
  std::span<Rect* const> widgets;
  Vec2 size;
};

// The Rect of a child that takes part, or null.
Rect* Member(const SceneObject* child) { return child->activeSelf() ? Rect::Of(child) : nullptr; }

bool FitsBeside(const LayoutGroup& group, const Row& row, float width, float room) {
  if (group.kind != Kind::Grid) return group.kind == Kind::Horizontal;
  if (group.columns) return row.widgets.size() < static_cast<size_t>(group.columns);
  // With room for 330 and a spacing of 12, three widgets 100 wide take 324 and share a row; a
  // fourth begins the next.
  return row.size.x + group.spacing.x + width <= room;
}

std::vector<Row> Rows(const LayoutGroup& group, const std::vector<Rect*>& widgets, float room) {
  std::vector<Row> rows;
  for (Rect* const& widget : widgets) {
    const Vec2 size = widget->Size();
    if (rows.empty() || !FitsBeside(group, rows.back(), size.x, room)) {
      rows.push_back({{&widget, 1}, size});
      continue;
    }
    Row& row = rows.back();
    row.widgets = {row.widgets.data(), row.widgets.size() + 1};
    row.size = {row.size.x + group.spacing.x + size.x, std::max(row.size.y, size.y)};
  }
  return rows;
}

// The group's Rect, just large enough in the direction in which it grows. Its anchored side stays where it is.
void Fit(const LayoutGroup& group, const std::vector<Row>& rows, Rect& own) {
  Vec2 size = own.Size();
  if (group.kind == Kind::Horizontal) {
    size.x = 2 * group.padding.x + (rows.empty() ? 0 : rows[0].size.x);
  } else {
    size.y = 2 * group.padding.y + (rows.empty() ? 0 : group.spacing.y * (rows.size() - 1));
    for (const Row& row : rows) size.y += row.size.y;
  }
  const Vec2 anchored{own.anchorMin.x, own.anchorMax.y};
  // Must come before SetSize, as it needs the old size. Anchored at the top with its pivot in the
  // middle, a group that grows from 100 to 300 moves down by 0.5 * 200 = 100, so its upper edge
  // stays.
  own.object->local.position += (anchored - own.pivot) * (own.Size() - size);
  own.SetSize(size);
}

}  // namespace

void LayoutGroup::Place() {
  Rect* own = Rect::Of(object);
  if (!own) return;
  std::vector<Rect*> widgets;
  for (const SceneObject* child : object->children()) {
    Rect* widget = Member(child);
    if (!widget) continue;
    if (cell != Vec2{}) widget->SetSize({cell.x ? cell.x : widget->Size().x, cell.y ? cell.y : widget->Size().y});
    widgets.push_back(widget);
  }
  std::vector<Row> rows = Rows(*this, widgets, own->Size().x - 2 * padding.x);
  if (fitContent) Fit(*this, rows, *own);

  const Box box = own->Bounds();
  const float part = align == Text::Align::Left ? 0 : align == Text::Align::Center ? 0.5f : 1;
  float top = box.y + box.h - padding.y;
  for (Row& row : rows) {
    if (kind == Kind::Horizontal) row.size.y = box.h - 2 * padding.y;  // its widgets stand in the middle of it all
    float left = box.x + padding.x + (box.w - 2 * padding.x - row.size.x) * part;
    for (Rect* widget : row.widgets) {
      const Vec2 size = widget->Size();
      // The widget's lower left corner, then its pivot. In a row 100 high a widget of 60 has its
      // lower edge 80 below the top, which leaves 20 above and below it.
      widget->object->local.position = Vec2{left, top - (row.size.y + size.y) / 2} + size * widget->pivot;
      left += size.x + spacing.x;
    }
    top -= row.size.y + spacing.y;
  }
}

// Spacing, padding and positions are not in it, so changing them alone lines up nothing until
// Rebuild.
uint64_t LayoutGroup::Seen() const {
  uint64_t sum = 1;
  const auto add = [&sum](uint64_t value) { sum = (sum ^ value) * 0x9E3779B97F4A7C15u + (sum >> 32); };
  if (const Rect* own = Rect::Of(object)) add(std::bit_cast<uint64_t>(own->Size()));
  for (const SceneObject* child : object->children()) {
    const Rect* widget = Member(child);
    if (!widget) continue;
    add(reinterpret_cast<uintptr_t>(widget));
    add(std::bit_cast<uint64_t>(widget->Size()));
  }
  return sum;
}

bool LayoutGroup::Arrange() {
  if (Seen() == seen_) return false;
  Place();
  // Taken again, because Place itself changes sizes; with the earlier number the next call would
  // take them for news.
  seen_ = Seen();
  return true;
}

void LayoutGroup::Rebuild() {
  std::vector<LayoutGroup*> groups;
  object->CollectInChildren(groups);
  for (LayoutGroup* group : std::views::reverse(groups)) {
    group->seen_ = 0;
    group->Arrange();
  }
}

}  // namespace engine
