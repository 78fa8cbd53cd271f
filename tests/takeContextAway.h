#pragma once
#include <SDL.h>

/// Takes the graphics context of the current screen away and gives it a new one, as phones do to a game that was in the
/// background. The screen's next events tell the game.
inline void takeContextAway() {
    SDL_Window* const window = SDL_GL_GetCurrentWindow();
    SDL_GL_DeleteContext(SDL_GL_GetCurrentContext());
    SDL_GL_CreateContext(window);
    SDL_Event told{};
    told.type = SDL_RENDER_DEVICE_RESET;
    SDL_PushEvent(&told);
}
