/*
 * Copies a template under the owner, moves the copy to the source object and sends its children to
 * the target, each with its own tween. On arrival a piece plays its sound, reports to the caller
 * and destroys itself.
 */
#include "game/ui/motion/FlyingPieces.h"

#include "engine/motion/Tween.h"
#include "engine/object/Template.h"
#include "game/core/sound/AudioManager.h"

void flyPieces(const Component& owner, TemplateName pieces, const Object& from, Object& to, int count,
               std::function<void()> arrived) {
    constexpr int few = 6;
    Object* burst = owner.game().part<Templates>().copy(pieces, &owner.object());
    if (!burst) return;
    burst->transform().setWorldPosition(from.transform().worldPosition());
    for (Object* piece : burst->children()) {
        // With a count of 3, the pieces with index 0 to 2 fly and the loop ends at index 3. From 7
        // on, all children fly, however large the count is.
        if (count <= few && piece->siblingIndex() >= count) break;
        piece->show();
        FlyTween& flight = *piece->get<FlyTween>();
        flight.target = to;
        flight.restart();  // from here, also if it waits a little first
        flight.finished.set(flight, [piece, number = piece->siblingIndex(), arrived] {
            AudioManager::Instance()->playPiece(number);
            if (arrived) arrived();
            piece->destroy();
        });
        if (AlphaTween* fade = piece->get<AlphaTween>()) fade->restart();
    }
}
