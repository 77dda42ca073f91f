#pragma once
#include <cstddef>

namespace Vastel {

// Moves the rows of a list that can be taken to its top, and those that were taken to its end.
template <class List>
void PutClaimableFirst(const List& list) {
  for (size_t i = 0; i < list.data.size(); i++) {
    const auto& row = list.items[i];
    if (row->Claimable()) row->object->SetFirstSibling();
    else if (row->Claimed()) row->object->SetLastSibling();
  }
}

}  // namespace Vastel
