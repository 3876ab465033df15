/*
 * Records the geometry batches that the painter's backend reports while one frame is drawn, then
 * either hands them to SDL again without the engine or sums them up as benchmark counters.
 */
#pragma once
#include <benchmark/benchmark.h>

#include "engine/draw/Screen.h"
#include "engine/draw/pixels/PainterBackend.h"

// All calls to SDL of one frame.
class Batches {
public:
    template <class Frame>
    explicit Batches(Frame frame) {
        auto& backend = engine::Screen::GetPainter().GetBackend();
        // Vertices and indices are copied, so that they can be replayed after the frame is over.
        backend.onBatch = [&](SDL_Texture* texture, std::span<const SDL_Vertex> vertices,
                              std::span<const int> indices) {
            mAll.push_back({texture, {vertices.begin(), vertices.end()}, {indices.begin(), indices.end()}});
        };
        frame();
        // The hook holds `this` and must not outlive the constructor. A hook set earlier is lost.
        backend.onBatch = nullptr;
    }
    void Replay() const {
        SDL_Renderer* renderer = engine::Screen::GetPainter().GetBackend().renderer;
        SDL_RenderClear(renderer);
        for (const Batch& batch : mAll)
            SDL_RenderGeometry(renderer, batch.texture, batch.vertices.data(), int(batch.vertices.size()),
                               batch.indices.data(), int(batch.indices.size()));
        SDL_RenderPresent(renderer);
    }
    void Report(benchmark::State& state) const {
        double pixels = 0, triangles = 0;
        for (const Batch& batch : mAll)
            for (size_t i = 0; i < batch.indices.size(); i += 3, ++triangles) {
                auto corner = [&](size_t n) { return batch.vertices[size_t(batch.indices[i + n])].position; };
                SDL_FPoint a = corner(0), b = corner(1), c = corner(2);
                // Half the cross product: corners (0,0), (4,0), (0,3) give 12 / 2 = 6. Without
                // abs, triangles of opposite winding would cancel out.
                pixels += std::abs((b.x - a.x) * (c.y - a.y) - (b.y - a.y) * (c.x - a.x)) / 2;
            }
        state.counters["calls"] = double(mAll.size());
        state.counters["triangles"] = triangles;
        // Overlaps count each time, so this can exceed 1.
        state.counters["screens_filled"] = pixels / (engine::Screen::Size().x * engine::Screen::Size().y);
    }

private:
    struct Batch {
        // Only the pointer is kept; the texture must still exist at Replay.
        SDL_Texture* texture;
        std::vector<SDL_Vertex> vertices;
        std::vector<int> indices;
    };
    std::vector<Batch> mAll;
};
