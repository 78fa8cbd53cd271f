#include <SDL.h>
#include <epoxy/gl.h>
#include <unistd.h>

#include <cstdio>
#include <cstdlib>

/// The least that shows anything: a window, a GL context, one cleared frame. If given a size, it opens a window like
/// the game's and prints how many megabytes are resident.
int main(int count, char** words) {
    const bool tells = count > 2, isSeen = tells && std::getenv("DISPLAY");
    if (!isSeen) SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    if (SDL_Init(SDL_INIT_VIDEO) != 0) return 1;
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_MULTISAMPLEBUFFERS, isSeen);
    SDL_GL_SetAttribute(SDL_GL_MULTISAMPLESAMPLES, isSeen ? 4 : 0);
    const int width = tells ? std::atoi(words[1]) : 1280, height = tells ? std::atoi(words[2]) : 720;
    const unsigned flags = SDL_WINDOW_OPENGL | (isSeen ? 0 : SDL_WINDOW_HIDDEN);
    SDL_Window* window = SDL_CreateWindow("bare", 0, 0, width, height, flags);
    if (!window || !SDL_GL_CreateContext(window)) return 1;
    glClear(GL_COLOR_BUFFER_BIT);
    glFinish();
    SDL_GL_SwapWindow(window);
    if (tells) {
        long all = 0, own = 0;
        std::FILE* const memory = std::fopen("/proc/self/statm", "r");
        if (!memory || std::fscanf(memory, "%ld %ld", &all, &own) != 2) return 1;
        std::printf("%.1f\n", static_cast<double>(own) * static_cast<double>(sysconf(_SC_PAGESIZE)) / 1e6);
    }
    SDL_Quit();
}
